using Engine.Core;
using Game.App;
using Game.UI.Lobby;

namespace Game.Tests;

/// <summary>
/// The badges with the bus around them, and a sample hero for whom nothing waits. They know of no login yet.
/// </summary>
sealed class BadgeFixture : IDisposable
{
    public readonly World World = new();
    public readonly SampleAccount Account = new();
    public readonly VezBadgeManager Badges;

    public BadgeFixture()
    {
        ComponentFactory.AddChildComponent<VezProxyManager>();
        ComponentFactory.AddChildComponent<VezTimeManager>();
        Badges = ComponentFactory.AddChildComponent<VezBadgeManager>();
        VezDataManager.NetData.SetUserData(Account.Record);
        VezDataManager.Hero.QuestList.Clear();
        VezDataManager.Hero.ActiveSkillList.Clear();
        Forget();
    }

    public void Dispose()
    {
        World.Dispose();
        Forget();
    }

    static void Forget()
    {
        var session = VezDataManager.GameData;
        session.Clear();
        session.m_PostList.Clear();
        session.IsNewPost = false;
        foreach (var notice in session.Notifications.ToArray())
            session.SetNotification(notice.Type, false);
    }
}
