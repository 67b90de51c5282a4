// Where a click on a line of a message leads.
#pragma once

struct MessageLink;

// Does nothing when the link names something that isn't there, as one from a save or a script may.
void FollowLink(const MessageLink& link);
