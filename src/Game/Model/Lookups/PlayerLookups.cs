using Game.App;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.TemplateExtension;

namespace Game.Model;

/// <summary>Questions that depend on the player, too.</summary>
public static class PlayerLookups
{
    // A purchase that would reach one of these is refused, with the text that says so.
    const uint NoMore = 1200108, NoMoreGold = 1200109, NoMoreMileage = 1200111;

    static UserData User => VezDataManager.User;

    // ---- Zarn

    /// <summary>
    /// Whether a stage can be played: the story has come far enough, and the stage before it is done.
    /// </summary>
    public static bool IsAvailable(this ZarnInfo stage) =>
        MyHero.PendingScenarioID > stage.m_uOpenScenarioTIDRef
        && (stage.m_uOpenZarnTIDRef == 0 || MyHero.ZarnStageInfoMap.ContainsKey((int)stage.m_uOpenZarnTIDRef));

    public static bool CheckStamina(this ZarnInfo stage) => stage.m_eModeType == ModeType.ZARN && stage.HasStamina();

    /// <summary>
    /// Whether the hero has the stamina for a stage. A point whose clock has run out counts: outside the lobby, nobody
    /// asks for it.
    /// </summary>
    public static bool HasStamina(this ZarnInfo stage) =>
        MyHero.stamina + (MyHero.stamina_remaining_time_sec <= 0 ? 1 : 0) >= stage.m_iConsumeStamina;

    public static bool CheckHellPoint(this ZarnInfo stage) =>
        stage.m_eModeType == ModeType.ZARN_HELL
        && MyHero.ZarnCategoryInfo.TryGetValue((int)stage.m_eZarnCategory, out var part)
        && part.HellPoint >= stage.m_iHellOpenPoint;

    // ---- Talks

    /// <summary>The talk in the words of the hero that is played.</summary>
    public static uint GetScriptGroupID(this ScriptTemplate template, uint InputID, ContentType contentType) => contentType switch
    {
        ContentType.SCENARIO or ContentType.REVERSE_STORY => InputID + ScriptTemplate.StoriesOfHero * MyHero.hero_id,
        ContentType.TUTORIAL => InputID + ScriptTemplate.LessonsOfHero * MyHero.hero_id,
        _ => 0,
    };

    // ---- Purchases

    extension(TemplateExtension)
    {
        /// <summary>Whether the player can pay it. What the device's shop charges isn't known here.</summary>
        public static bool IsPurchasePriceEnough(PurchasePriceType type, int price) =>
            type == PurchasePriceType.INAPP || Purse(MoneyOf(type)) is { } purse && purse.Owned >= price;

        /// <summary>Why so much more of it can't be bought, or nothing.</summary>
        public static string PurchaseMoneyCheck(MoneyType type, int amount) => Refusal(Purse(type), amount);

        /// <inheritdoc cref="PurchaseMoneyCheck"/>
        public static string IsPurchasePriceMax(PurchasePriceType type, int amount) =>
            Refusal(Purse(MoneyOf(type)), amount);
    }

    /// <summary>Why a product can't be bought since the player has too much of what it gives, or nothing.</summary>
    public static string IsPurchasePriceMax(this ShopProductInfo product) => product.GetContents()
        .Where(part => part.Type == RewardType.MONEY)
        .Select(part => TemplateExtension.PurchaseMoneyCheck((MoneyType)part.Id, part.Amount))
        .FirstOrDefault(refusal => refusal != "") ?? "";

    static string Refusal((long Owned, int Most, uint Text)? purse, int amount) =>
        purse is { } full && full.Owned + amount >= full.Most ? TemplateExtension.GetText(full.Text) : "";

    static (long Owned, int Most, uint Text)? Purse(MoneyType type) => type switch
    {
        MoneyType.HONOR_POINT => (MyHero.honorPoint, MostHonor, NoMore),
        MoneyType.GOLD => (MyHero.gold, MostGold, NoMoreGold),
        MoneyType.CASH => (User.cash_point, MostCash, NoMore),
        MoneyType.MILEAGE => (User.mileage_point, MostMileage, NoMoreMileage),
        _ => null,
    };
}
