using Game.App;
using Game.Battle;
using static Rules.Fight.ePlayerFsm;

namespace Game.Tests.Heroes;

/// <summary>Another player's hero and partner, as they change places.</summary>
public sealed class LiveChangeTests : IDisposable
{
    readonly Yard yard = new();

    public void Dispose() => yard.Dispose();

    NetPlayerFsmLifeObject Replica(long serial, long other)
    {
        var unit = (uint)VezDataManager.Hero.hero_id;
        var replica = Yard.Actors.CreatePlayer(serial, unit, default, default, ActorTag.PcBotE, other, bNetPlayer: true)
            .Actor<NetPlayerFsmLifeObject>()!;
        replica.LoadAnimationClips();
        return replica;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void One_of_the_two_is_seen_after_a_halt_of_the_line_in_which_they_have_changed(int times)
    {
        _ = yard.Hero();
        var here = Replica(900, 901);
        var away = Replica(901, 900);
        away.GameObject.SetActive(false);
        yard.Play(1);

        for (var i = 0; i < times; i++)
        {
            here.SyncStatus((int)TagOut, "", false);
            here.SyncStatus((int)TagOut, "", true);
            away.SyncStatus((int)TagIn, "", false);
            away.SyncStatus((int)TagIn, "", true);
            (here, away) = (away, here);
        }
        yard.Play(1);

        Assert.Equal((true, false), (here.GameObject.ActiveSelf, away.GameObject.ActiveSelf));
    }
}
