// The kinds of sound that the player can turn down or mute one by one.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// The master scales the others.
enum class SoundChannel : u32 { Master, Music, Effects, Films, Interface };
inline constexpr auto allSoundChannels = CodesFromTo<SoundChannel::Master, SoundChannel::Interface>();

template <typename T>
using BySoundChannel = CodeArray<SoundChannel, T, allSoundChannels.size()>;
