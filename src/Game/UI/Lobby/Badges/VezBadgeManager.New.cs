using Game.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// What lists ask for their rows: whether nobody has looked at a thing yet. They forget it all when they close.
/// </summary>
partial class VezBadgeManager
{
    public bool GetIsNewItem(long idx) => MyHero.GetItem(idx) != null && Now.GetNewItemIDXs.Contains(idx);

    public bool GetIsNewRune(long idx) => MyHero.GetRune(idx) != null && Now.GetNewRuneIDXs.Contains(idx);

    public bool GetIsNewCore(long idx) => MyHero.GetCore(idx) != null && Now.GetNewCoreIDXs.Contains(idx);

    public bool GetIsNewCostum(long idx) => MyHero.GetCostume(idx) != null && Now.GetNewCostumeIDXs.Contains(idx);

    public bool GetIsNewStorage(long idx) =>
        MyHero.GetStorableItem(idx) is { } stored && Now.GetNewStorageIDs.Contains(stored.TemplateId);

    /// <summary>The dots stay as they are.</summary>
    public void SetRemoveNewItem(long idx)
    {
        if (MyHero.GetItem(idx) != null)
            Now.GetNewItemIDXs.Remove(idx);
    }

    public void SetIsNewItemAll_Off() => Forget(Now.GetNewItemIDXs, "Hero_Equip_New");

    public void SetIsNewRuneAll_Off() => Forget(Now.GetNewRuneIDXs, "Hero_Rune_New");

    public void SetIsNewCoreAll_Off() => Forget(Now.GetNewCoreIDXs, "Hero_Core");

    public void SetIsNewCostumeAll_Off() => Forget(Now.GetNewCostumeIDXs, "Hero_Costume_New");

    public void SetIsNewStorageAll_Off() => Forget(Now.GetNewStorageIDs, "Hero_Storage_New");

    public void SetIsNewPossessionCheck() => UpdateValueOfAddress("Hero_Possession");

    void Forget<T>(List<T> news, string address)
    {
        news.Clear();
        UpdateValueOfAddress(address);
    }

    /// <summary>It is the stage of the story that comes next, and not the last one.</summary>
    public bool GetIsCheckStoryID(uint id) =>
        !MyHero.scenario_state.Contains((int)id)
            && id == MyHero.PendingScenarioID
            && id < Tables.Scenario.FindScenarioMaxCount(ModeType.STORY);

    public bool GetIsMaxStamina => MyHero.IsMaxStamina;
    public bool GetIsMaxRaidTicket => MyHero.IsMaxRaidTicket;
    public bool GetIsMaxWorldBossTicket => MyHero.IsMaxWorldBossTicket;
    public bool GetIsMaxInfiniteTicket => MyHero.IsMaxInfiniteTicket;
}
