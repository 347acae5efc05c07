using OvrinCommon;
using Rules.Tables;
using Server.Web;

namespace Server.Gear;

/// <summary>What the tables say of the things in a hero's bags.</summary>
static class Rows
{
    public static ItemEquipInfo Row(this Item item) => Tables.ItemEquip.Collection[(uint)item.ItemId];

    public static ItemRuneInfo Row(this RuneStone rune) => Tables.ItemRune.Collection[(uint)rune.RuneId];

    public static ItemCoreInfo Row(this Core core) => Tables.ItemCore.Collection[(uint)core.CoreId];

    public static ItemCostumeInfo Row(this Costume costume) => Tables.ItemCostume.Collection[(uint)costume.CostumeId];

    public static StorageInfo Row(this Material stack) => Tables.Storage.Collection[(uint)stack.MaterialId];

    public static bool Suits(this CharacterConstant wearer, Call call) =>
        wearer == CharacterConstant.ALL || wearer == (CharacterConstant)call.Hero.HeroId;
}
