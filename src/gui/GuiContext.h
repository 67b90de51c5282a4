// What the toolkit needs of its surroundings. Windows are made before the game object exists, so the toolkit never asks
// the game for anything: src/app/ fills this struct, and tests fill it too.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "foundation/FontStyle.h"

class CDirDraw;
class CFontRender;
class GuiControl;
class ManagedInterface;
class TextureManager;
class Tooltip;
class VideoManager;
struct MessageLink;

struct GuiContext {
  bool leftButtonHeld = false;
  CDirDraw* surfaces = nullptr;  // the table of loaded textures
  std::weak_ptr<Tooltip> tooltip;
  std::weak_ptr<TextureManager> textures;
  std::weak_ptr<VideoManager> videos;

  std::function<void(const std::string& cue)> playSound;  // interface channel; empty: silent
  std::function<CFontRender*(float size, FontStyle style)> getFont;
  std::function<bool(const GuiControl&)> isBehindDialogue;
  std::function<void()> hideDetailWindows;  // the pop-ups of the object lists panels
  std::function<void(const MessageLink&)> followLink;
  std::function<void(ManagedInterface&, bool refresh)> configurePage;

  void PlaySound(const std::string& cue) const {
    if (playSound) playSound(cue);
  }
  CFontRender* GetFont(float size, FontStyle style = {.scaleToScreen = true}) const {
    return getFont ? getFont(size, style) : nullptr;
  }
};

extern GuiContext guiContext;
