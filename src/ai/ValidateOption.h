// Whether a chosen option may be put to the other race now, and with which terms.
#pragma once

class AiDialogOption;
class CRace;

// True when it may be raised now; the proposer's terms for the addressee are filled in then.
bool ValidateDialogOption(int own, int addressee, const AiDialogOption& option);
// Who has asked for peace keeps it for ten years, and who has granted it as long while a treaty lasts; with a race that
// attacks, for three. Nobody declares war during an armistice.
bool MustKeepPeace(const CRace& own, int other);
