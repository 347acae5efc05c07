using System.Numerics;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;

namespace Game.Tests;

/// <summary>A blow that hurts nobody leaves its reason.</summary>
public sealed class HitLogTests : IDisposable
{
    readonly Yard yard = new();

    public void Dispose() => yard.Dispose();

    [Fact]
    public void A_blow_that_hurts_nobody_says_why()
    {
        var hero = yard.Dummy(default, ActorTag.Pc);
        const uint rasp = 1001;
        var mob = yard.Monster(rasp, new(0, 0, 9));
        yard.Play();

        Assert.EndsWith($"{hero.Name} > {mob.Name}: out of reach", Strike(9));
        Assert.Contains("beside the blow", Strike(-1.5f));

        var last = HitLog.Since(0).Last();
        var health = mob.Attr.HP;
        Assert.Equal(last, Strike(1.5f));
        Assert.True(mob.Attr.HP < health);

        mob.PlayCondition(new ConditionInfo
        {
            m_uID = 1, m_eCondition = ConditionType.BUFF_UNDYING, m_eUse = UseType.BUFF, m_fTime = 5, m_iRate = 100000,
            m_eTarget = TargetType.ALL, m_szIconResource = "UI/SkillIcon/Up_Fire",
        }, mob.GameObject);
        Assert.Contains("keeps it from dying", Strike(1.5f));

        mob.GoToState(eMobFsm.NAtk);
        mob.EventPlayFromAnimaion(eAniEventType.Event_Attack_Up, "0", "0");
        Assert.Contains("this kind of blow", HitLog.Since(0).Last());

        for (var i = 0; i < 60; i++)
            Strike(9);
        Assert.Equal(50, HitLog.Since(0).Count());

        string Strike(float ahead)
        {
            mob.SetForcePosition(new Vector3(0, 0, ahead));
            VezPlayerManager.Instance.CheckAngleNAttackMobSuc(hero.GameObject, 160, 1.95f, 1, eInputType.eEventNatk, null, 1);
            return HitLog.Since(0).LastOrDefault("");
        }
    }
}
