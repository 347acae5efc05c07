using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;

namespace Game.Tests;

/// <summary>How a scene sets up the player's own party.</summary>
public sealed class StartPointTests : IDisposable
{
    readonly GameFixture game = new();

    public void Dispose() => game.Dispose();

    sealed class Battle : BaseScene
    {
        public readonly List<string> Heard = [];

        public override SceneType GetSceneType() => SceneType.GameScene;
        public override void OnUnLockTagMob(bool bUnLock) => Heard.Add($"unlock {bUnLock}");
        public override void OnChangeSlotIcon(int iSlotID, string szIconPath) =>
            Heard.Add($"{(ActiveSlotType)iSlotID} {szIconPath}");
    }

    [Fact]
    public void The_party_stands_upright_at_the_start_and_only_hero_and_follower_are_seen()
    {
        game.PlayToTitle();
        SignIn();
        var start = new GameObject("StandAloneStartPoint").Transform;
        start.Position = new(5, 1, 0);
        start.LocalAngles = new(30, 90, 0);
        var scene = new GameObject("Battle").Add<Battle>();

        var hero = scene.CreateUserPlayer("StartPoint")!;
        scene.CreateSpiritMob(2001, bSpiritMobActive: true);
        scene.CreateFollower(hero);

        var players = VezPlayerManager.Instance;
        GameObject[] party =
        [
            hero, players.GetSpiritObject()!,
            players.GetPlayer(long.MaxValue - 1)!, players.GetFollower(long.MaxValue - 2)!,
        ];
        Assert.Equal([true, false, false, true], party.Select(one => one.Actor()!.IsVisible()));
        Assert.Equal([5, 5, 5, 2], party.Select(one => MathF.Round(one.Transform.Position.X, 2)));
        Assert.Equal(1, Vector3.Dot(hero.Transform.Forward, Vector3.UnitX), 3);
        Assert.Equal(["unlock True", "TAG_MONSTER awake", "FOLLOWER_ATTACK small"], scene.Heard);
    }

    static void SignIn()
    {
        var account = new SampleAccount();
        Tables.PC.AddToCollection(new() { m_uID = 2001 });
        foreach (var (_, row) in Tables.PC)
        {
            row.m_szModelFile = "Resiak";
            row.m_fLobbyScale = 1;
        }
        Tables.Monster.Collection[0] = new() { m_szModelFile = "Quill" };
        Tables.ItemEquip.AddToCollection(new()); // worn where nothing else is
        Tables.FollowerBase.FindContext(SampleAccount.Follower)!.m_szSmallIcon = "small";
        Tables.PossessionAwake.GetPossessionAwakeInfo(1, 1)!.m_szAwakeIconImage = "awake";
        account.Hero.FollowerList.Add(1, new() { FollowerIdx = 90, FollowerId = (int)SampleAccount.Follower, Grade = 1, Equipped = true });
        account.Hero.EquipFollowerIdx = 90;
        account.Hero.EquippedPossessionMonster = new() { PossessionIdx = 91, MonsterPcid = 2001, Grade = 1, AwakeStep = 1, IsEquipped = true };
        VezDataManager.NetData.SetUserData(account.Record);
    }
}
