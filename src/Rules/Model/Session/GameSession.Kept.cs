using Rules.Tables;

namespace Rules.Model;

/// <summary>What the player wants to see. It outlives the program on this device.</summary>
partial class GameSession
{
    // ---- Which chat the player wants to see

    public bool ChattingIsPublic { get => Preferences.GetBool("Public", true); set => Preferences.Set("Public", value); }
    public bool ChattingIsGuild { get => Preferences.GetBool("Guild", true); set => Preferences.Set("Guild", value); }
    public bool ChattingIsParty { get => Preferences.GetBool("Party", true); set => Preferences.Set("Party", value); }

    // ---- Whether the hero wears a costume over the piece of a slot

    public bool GetCostumeIsView(ItemEquipSlotType slotType) => Preferences.GetBool(slotType.ToString(), true);

    public void SetCostumeView(ItemEquipSlotType slotType, bool isView) => Preferences.Set(slotType.ToString(), isView);
}
