namespace Game.UI.Framework;

/// <summary>Numbers that rise from monsters (MON) and from heroes (PC).</summary>
public enum EHUDTEXT_GROUP
{
    MON_Damage = 0,
    MON_Critical = 1,
    MON_DamageTag = 2,
    MON_Miss = 3,
    PC_Damage = 4,
    PC_Critical = 5,
    PC_DamageTag = 6,
    Heal = 7,
}
