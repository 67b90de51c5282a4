// Where a control lies in its parent, where a text lies in its control, and what becomes of children that don't fit.
// Layout files may give these as numbers.
#pragma once

// The edge of the parent from which a control's position counts. One that doesn't fit the direction means Left or Top.
enum class Anchor : int { Right = 1, Top, Left, Bottom, Centre };

enum class Alignment : int { Left, Right, Top, Bottom, Centre };

enum class Overflow : int { Visible, Hidden, Scroll, Auto };
constexpr bool MayScroll(Overflow overflow) {
  return overflow >= Overflow::Scroll;
}
