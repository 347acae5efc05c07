using System.Collections;
using Engine.Core;
using Game.Render;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

// A hero changes places with its partner or its spirit. Their states say when; this hands everything over.
partial class VezPlayerManager
{
    /// <summary>Finds who would come in its place. Without anybody, nobody changes places.</summary>
    public PlayerLifeObject? FindSuccessor(GameObject goPlayer, bool bSpiritMobTagIn) =>
        goPlayer.Actor() is { } leaving
            ? m_mapUser[bSpiritMobTagIn ? m_lSpiritMobPlayerSerialID : leaving.TagSerialID] as PlayerLifeObject
            : null;

    /// <summary>The one that waits for the player's hero to give way, if there is one.</summary>
    public PlayerLifeObject? FindSpirit() => m_mapUser[m_lSpiritMobPlayerSerialID] as PlayerLifeObject;

    public void TagIn(GameObject goCurPlayer, int iComboStack, bool bSpiritMobTagIn)
    {
        if (Change(goCurPlayer, bSpiritMobTagIn) is not { } next)
            return;
        next.SetFsmInputMsg(eInputType.eTagIn);
        next.ApplyComboStack(iComboStack);
    }

    /// <summary>The partner comes in with the next link of a skill.</summary>
    public void TagInINS(ActiveSlotType eSlot, SkillSequence eNextSequence, int iComboStack, GameObject goCurPlayer)
    {
        if (eSlot == ActiveSlotType.NONE || eNextSequence == SkillSequence.NONE)
            return;
        var link = (int)eSlot * 100 + (int)eNextSequence * 10 + iComboStack;
        Change(goCurPlayer, false)?.SetFsmInputMsg(eInputType.eINSTagIn, link);
    }

    PlayerLifeObject? Change(GameObject leaving, bool toSpirit) =>
        (leaving.Tag == OwnTag ? Tag(leaving, toSpirit) : TagCommon(leaving, false)).Actor<PlayerLifeObject>();

    /// <summary>Lets two of the player's own bodies change places. For the rest of the frame nobody can be hit.</summary>
    public GameObject? Tag(GameObject goCurPlayer, bool bSpiritMobTagIn)
    {
        if (TagCommon(goCurPlayer, bSpiritMobTagIn).Actor<PlayerLifeObject>() is not { } next)
            return null;
        GetMainPlayerScript()?.ComboCalculator?.OnComboEnd();
        next.ComboCalculator?.Reset(); // its missiles have gone on hitting without it
        m_goChangePlayer = m_goMainPlayer;
        m_goMainPlayer = next.GameObject;
        VezCameraManager.Instance.ResetMainPlayer(next.GameObject);
        StartRoutine(next.TransEnd());
        IsTargetsWithTag = false;
        RemoveMonsterTargeting();
        StartRoutine(ResetChangeState());
        return next.GameObject;
    }

    IEnumerator ResetChangeState()
    {
        yield return Wait.EndOfFrame;
        IsTargetsWithTag = true;
        VezFenceManager.Instance.ResetPlayerFenceLayer();
    }

    /// <summary>The one who comes goes on where, and as, the other one leaves off.</summary>
    public GameObject? TagCommon(GameObject goPlayer, bool bSpiritMobTagIn)
    {
        if (goPlayer.Actor<PlayerLifeObject>() is not { } pre
            || FindSuccessor(goPlayer, bSpiritMobTagIn) is not { } next)
        {
            VezLogManager.Warning("Nobody is there to take over from {0}", goPlayer.Name);
            return null;
        }
        if (bSpiritMobTagIn)
            next.TagSerialID = pre.SerialID;
        next.SetNavWalkAbleLayerPre(pre.GetNavWalkAbleLayerPre());
        next.SetNavWalkAbleLayerPre();
        SyncTagTransform(next.GameObject, goPlayer);
        next.ApplyAttribute(pre.Attr);
        if (!pre.IsSpiritMob())
            FindSuccessor(goPlayer, false)?.ApplyCoolTime(pre.Skills);
        next.ApplyRebirthCount(pre.RebirthCount);
        next.ApplyAttackPanel(pre.IsSpiritMob(), pre.AliveAccumTime, (CharacterConstant)pre.UnitID);
        next.ApplyUptime();
        next.ReSetCollisionRadius(pre);
        VezEffectManager.Instance.ReSetChaseEffectTarget(next, pre);
        return next.GameObject;
    }

    public void SyncTagTransform(GameObject goPlayer, GameObject goPrePlayer)
    {
        if (goPlayer.ActiveInHierarchy)
            goPlayer.Actor()?.SetForcePosition(goPrePlayer.Transform.Position);
        else
            goPlayer.Transform.Position = goPrePlayer.Transform.Position;
    }

    /// <summary>Gives its HP and rage to its partner.</summary>
    public void SyncTagAttribute(GameObject goPlayer) =>
        FindSuccessor(goPlayer, false)?.ApplyAttribute(goPlayer.Actor()!.Attr);

    /// <summary>Turns it to where its partner faces.</summary>
    public void SyncTagForward(GameObject goPlayer)
    {
        var other = IsMainPlayer(goPlayer) ? m_goChangePlayer : m_goMainPlayer;
        if (goPlayer.Tag != OwnTag)
            other = FindSuccessor(goPlayer, false)?.GameObject;
        if (other)
            goPlayer.Transform.Rotation = other.Transform.Rotation;
    }

    /// <summary>The one who waits helps with a skill.</summary>
    public void INSSub()
    {
        if (!m_goMainPlayer || GetChangePlayerScript() is not { } helper)
            return;
        SyncTagTransform(helper.GameObject, m_goMainPlayer);
        helper.SetFsmInputMsg(eInputType.eSkillSub);
    }

    /// <summary>The one who waits turns up behind somebody who has just been hit, and strikes too.</summary>
    public IEnumerator DelayTagNatk(GameObject goMainPlayer)
    {
        yield return Wait.Seconds(0.25f);
        if (GetChangePlayerScript() is not { GameObject.ActiveSelf: false } helper || m_listUnderNatkMob.Count == 0)
            yield break;
        if (m_listUnderNatkMob[Dice.Range(0, m_listUnderNatkMob.Count)].Actor() is { Transform.Position: var middle } target)
            for (var i = -1; i < 3; i++)
            {
                var way = (middle - goMainPlayer.Transform.Position).Turned(45 * (i + Dice.Value)).Unit();
                if (!target.CheckValidPosition(middle + way * (target.GetRange() + helper.GetRange() + 0.35f), out var place, 1)
                    || !target.CheckValidPath(place))
                    continue;
                helper.SetPosition(place);
                helper.SetLookAt(middle);
                VezEffectManager.Instance.PlayEffectCommonRef(
                    eCommonEffect.AfterImage, helper.GameObject, nameof(eCommonEffect.AfterImage));
                break;
            }
        yield return Wait.Seconds(0.1f);
        GetChangePlayerScript()?.SetFsmInputMsg(eInputType.eNatkTag);
        m_listUnderNatkMob.Clear();
    }
}
