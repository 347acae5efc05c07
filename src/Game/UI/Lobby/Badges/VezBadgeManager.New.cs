using Game.App;
using Game.Model;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>What lists ask for their rows: whether nobody has looked at a thing yet. They forget it all when they close.</summary>
partial class VezBadgeManager
{
    static HeroData Hero => VezDataManager.Hero;
    static GameData Session => VezDataManager.GameData;

    public bool GetIsNewItem(long idx) => Hero.GetItem(idx) != null && Session.GetNewItemIDXs.Contains(idx);

    public bool GetIsNewRune(long idx) => Hero.GetRune(idx) != null && Session.GetNewRuneIDXs.Contains(idx);

    public bool GetIsNewCore(long idx) => Hero.GetCore(idx) != null && Session.GetNewCoreIDXs.Contains(idx);

    public bool GetIsNewCostum(long idx) => Hero.GetCostume(idx) != null && Session.GetNewCostumeIDXs.Contains(idx);

    public bool GetIsNewStorage(long idx) => Hero.GetStorableItem(idx) is { } stored && Session.GetNewStorageIDs.Contains(stored.TemplateId);

    /// <summary>The dots stay as they are.</summary>
    public void SetRemoveNewItem(long idx)
    {
        if (Hero.GetItem(idx) != null)
            Session.GetNewItemIDXs.Remove(idx);
    }

    public void SetIsNewItemAll_Off() => Forget(Session.GetNewItemIDXs, "Hero_Equip_New");

    public void SetIsNewRuneAll_Off() => Forget(Session.GetNewRuneIDXs, "Hero_Rune_New");

    public void SetIsNewCoreAll_Off() => Forget(Session.GetNewCoreIDXs, "Hero_Core");

    public void SetIsNewCostumeAll_Off() => Forget(Session.GetNewCostumeIDXs, "Hero_Costume_New");

    public void SetIsNewStorageAll_Off() => Forget(Session.GetNewStorageIDs, "Hero_Storage_New");

    public void SetIsNewPossessionCheck() => UpdateValueOfAddress("Hero_Possession");

    void Forget<T>(List<T> news, string address)
    {
        news.Clear();
        UpdateValueOfAddress(address);
    }

    /// <summary>It is the stage of the story that comes next, and not the last one.</summary>
    public bool GetIsCheckStoryID(uint id) =>
        !Hero.scenario_state.Contains((int)id) && id == Hero.PendingScenarioID && id < VezTemplateManager.Scenario.FindScenarioMaxCount(ModeType.STORY);

    public bool GetIsMaxStamina => Hero.IsMaxStamina;
    public bool GetIsMaxRaidTicket => Hero.IsMaxRaidTicket;
    public bool GetIsMaxWorldBossTicket => Hero.IsMaxWorldBossTicket;
    public bool GetIsMaxInfiniteTicket => Hero.IsMaxInfiniteTicket;
}
