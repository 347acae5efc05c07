using Engine.Graphics;
using Rules.Model;
using Rules.Tables;
using PVPOtherHero = OvrinCommon.PVPOtherHero;

namespace Game.Model;

/// <summary>The pictures of what the player owns and meets. The rules know their paths alone.</summary>
public static class Pictures
{
    const string CharacterFolder = "UI/Character/Icon_", DressedFolder = "UI/Character/Dressed/";
    const string FlagFolder = "UI/UI_NationalFlag/";

    /// <summary>The path of what slides through the screen when a hero or a partner comes into the fight.</summary>
    public static string EntranceOf(string model) => $"ScreenDirection/{model}_Cut02";

    extension(GameData)
    {
        public static Sprite? GoldIconSprite => Tables.Money.GetMoneyIcon(MoneyType.GOLD);
        public static Sprite? CashIconSprite => Tables.Money.GetMoneyIcon(MoneyType.CASH);
        public static Sprite? MilegeIconSprite => Tables.Money.GetMoneyIcon(MoneyType.MILEAGE);
        public static Sprite? HonorPointIcon => Tables.Money.GetMoneyIcon(MoneyType.HONOR_POINT);
        public static Sprite? FriendPointIcon => Tables.Money.GetMoneyIcon(MoneyType.FRIEND_POINT);
        public static Sprite? ArenaIconSprite => Tables.Money.GetMoneyIcon(MoneyType.TEAM_TICKET);
        public static Sprite? SyncDuelIconSprite => Tables.Money.GetMoneyIcon(MoneyType.SYNC_DUEL_TICKET);
        public static Sprite? PvPIconSprite => Tables.Money.GetMoneyIcon(MoneyType.PVP_TICKET);
        public static Sprite? GachaIcon => Content.Load<Sprite>("UI/UI_Icon/Gacha_Honor_1");

        /// <summary>The face of a hero or a spirit; none for others.</summary>
        public static Sprite? FaceBigImg(CharacterConstant id) => Face(id, "_N");

        /// <inheritdoc cref="FaceBigImg"/>
        public static Sprite? FaceSmallImg(CharacterConstant id) => Face(id, "");

        /// <summary>The face of the player's own hero, in the costume that is worn.</summary>
        public static Sprite? OwnFace(CharacterConstant id, bool isSmall) =>
            DressedFace(id, isSmall ? "" : "_N") ?? Face(id, isSmall ? "" : "_N");

        static Sprite? Face(CharacterConstant id, string ending) => id switch
        {
            >= CharacterConstant.RESIAK and <= CharacterConstant.RAI =>
                Content.Load<Sprite>($"{CharacterFolder}Hero_{(int)id}_lobby{ending}"),
            >= CharacterConstant.TOOTH and <= CharacterConstant.WISE =>
                Content.Load<Sprite>($"{CharacterFolder}God_{(int)id - 1000}_Lobby{ending}"),
            _ => null,
        };

        /// <summary>
        /// The player's own hero in the hat or the coat of a costume; none without one, and for others.
        /// </summary>
        /// <param name="ending">"_R" for a face in a circle; the others as above.</param>
        public static Sprite? DressedFace(CharacterConstant id, string ending)
        {
            return id == MyHero.Type
                ? DressedFace(id, ending, Costume(OutfitSlot.Helmet), Costume(OutfitSlot.Armor))
                : null;
            static string? Costume(OutfitSlot slot) =>
                MyHero.GetOutfitData(slot) is { IsCostume: true } worn ? worn.TexturePath : null;
        }

        /// <summary>The face of somebody whom the player has met in a match, in what he wore there.</summary>
        public static Sprite? FaceOf(PVPOtherHero hero)
        {
            var id = (CharacterConstant)hero.HeroId;
            if (hero.HeroIdx == MyHero.hero_idx)
                return GameData.OwnFace(id, isSmall: true);
            var hat = Costume(ItemEquipSlotType.COSTUME_HELMET);
            var coat = Costume(ItemEquipSlotType.COSTUME_ARMOR);
            return DressedFace(id, "", hat, coat) ?? Face(id, "");
            string? Costume(ItemEquipSlotType slot) => hero.RenderItemIdMap.TryGetValue((int)slot, out var worn)
                ? OutfitData.Find(slot, (uint)worn)?.TexturePath
                : null;
        }

        /// <summary>
        /// Somebody whom the player is about to meet, in what he wears. It is larger than after the match.
        /// </summary>
        public static Sprite? FaceOf(ArenaLoadingInfo player)
        {
            var id = player.eCharType;
            return player.HeroIdx == MyHero.hero_idx
                ? GameData.OwnFace(id, isSmall: false)
                : DressedFace(id, "_N", Costume(OutfitSlot.Helmet), Costume(OutfitSlot.Armor)) ?? Face(id, "_N");
            string? Costume(OutfitSlot slot) =>
                player.Outfits?.GetValueOrDefault(slot) is { IsCostume: true } worn ? worn.TexturePath : null;
        }

        /// <summary>A face in the hat or the coat of a costume; none without one.</summary>
        static Sprite? DressedFace(CharacterConstant id, string ending, string? hat, string? coat)
        {
            if (hat == null && coat == null)
                return null;
            var model = Tables.PC.GetPCInfo((uint)id)?.m_szModelFile;
            var costume = hat != null ? "Hat_" + hat : "Coat_" + coat;
            return Content.Load<Sprite>($"{DressedFolder}{model}/{costume}{ending}");
        }

        /// <summary>The flag of a country, or one for all.</summary>
        public static Sprite? GetNationalFlagIcon(string CountryCode) =>
            Content.Load<Sprite>(FlagFolder + (Content.Exists<Sprite>(FlagFolder + CountryCode) ? CountryCode : "OLYMPIC"));

        public static Sprite? GetPVPRankIcon(RankGrade grade, BattleType type) =>
            GetPVPRankIcon(Tables.Rank.GetRankIconPath(grade, type));

        /// <summary>The icon of a rank by the id of its row.</summary>
        public static Sprite? GetPVPRankIcon(int templateid) =>
            GetPVPRankIcon(Tables.Rank.FindContext((uint)templateid)?.m_szIcon ?? "");

        public static Sprite? GetPVPRankIcon(string iconPath) => iconPath == "" ? null : Content.Load<Sprite>(iconPath);
    }

    extension(RewardInfo reward)
    {
        public Sprite? Icon => reward.IconPath == "" ? null : Content.Load<Sprite>(reward.IconPath);
    }

    extension(BannerData banner)
    {
        public Sprite? bannerImage => Content.Load<Sprite>(banner.m_szBannerImg);
    }

    extension(NotificationData notice)
    {
        public Sprite? Icon => Content.Load<Sprite>(notice.IconPath);
    }

    public static Sprite? GetBuffIconResource(this HotTimeEvent hotTime) => Content.Load<Sprite>(hotTime.BuffIconPath);

    public static Sprite? GetMoneyIcon(this MoneyTemplate template, MoneyType type) =>
        Content.Load<Sprite>(template.GetMoneyIconPath(type));

    /// <summary>The icon of a price's currency; none for prices that are not paid in one of the game.</summary>
    public static Sprite? GetShopPriceIcon(this PurchasePriceType type) =>
        TemplateExtension.MoneyOf(type) is var money and not MoneyType.NONE
            ? Tables.Money.GetMoneyIcon(money)
            : null;

    public static Sprite? GetBattleDailyRewardIcon(this RankTemplate template, RankGrade grade, BattleType type)
    {
        foreach (var rank in template.Collection.Values)
            if (rank.m_eRankGrade == grade
                && rank.m_eBattleType == type
                && Content.Load<Sprite>(rank.m_szBattleDailyRewardIcon) is { } icon)
                return icon;
        return null;
    }

    extension(TemplateExtension)
    {
        public static Sprite? GetPurchasePriceIcon(PurchaseItemType type, uint id) =>
            TemplateExtension.GetPurchasePriceIconPath(type, id) is not "" and var path
                ? Content.Load<Sprite>(path)
                : null;
    }
}
