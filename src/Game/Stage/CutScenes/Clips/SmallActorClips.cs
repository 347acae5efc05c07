using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Fight;

namespace Game.Stage;

/// <summary>Sends the hero, or the monster of a spawn point, running to a place of the world.</summary>
public sealed class EventActorMove : EventActorBase
{
    public Vector3 m_destination;

    Vector3 m_destinationSampled;

    public override eEventComponentType GetEventType() => eEventComponentType.ActorMove;

    public override bool Prepare() =>
        base.Prepare()
            && FindActor()
            && Actor
            && NavMesh.Current.Nearest(m_destination, 1, Placing.Walkable, out m_destinationSampled);

    public override void Play()
    {
        if (!m_actor)
            return;
        Appear();
        if (m_actorType == eEventActorType.SpawnMonster && Actor is MonsterFsmLifeObject mob)
        {
            mob.GoToState(eMobFsm.Run);
        }
        else if (m_actorType == eEventActorType.PC && Actor is PlayerFsmLifeObject hero)
        {
            VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Auto;
            hero.GoToState(ePlayerFsm.Run);
        }
        else
        {
            return;
        }
        Actor!.SetMoveToPoint(m_destinationSampled, 0);
    }

    public override void Stop()
    {
        if (m_actorType != eEventActorType.PC)
            return;
        Actor?.StopMoving();
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
    }

    public override void Cleanup()
    {
        base.Cleanup();
        if (m_actorType == eEventActorType.PC)
            Release();
    }
}

/// <summary>
/// Hides, places, turns or sizes somebody for good, or outlines them while it lasts. Each switch goes with the value
/// behind it.
/// </summary>
public sealed class EventActorControll : EventActorBase
{
    public bool m_hideActor, m_outlineShader;

    public bool m_moveActor;
    public Vector3 m_position;

    public bool m_rotateActor;
    public Vector3 m_rotation;

    public bool m_scaleActor;
    public Vector3 m_scale = Vector3.One;

    public override eEventComponentType GetEventType() => eEventComponentType.ActorControl;

    /// <summary>A monster that was made for the scene is found if the clip that makes it begins earlier.</summary>
    public override bool Prepare()
    {
        if (!base.Prepare())
            return false;
        if (m_actorType != eEventActorType.MonsterTemplate)
            return FindActor();
        m_actor = Actors.GetMonsterOfKind(m_actorTemplateID);
        return m_actor;
    }

    public override void Play()
    {
        if (!m_actor)
            return;
        if (m_hideActor && Actor)
            Actor.SetVisible(false);
        else if (m_hideActor)
            m_actor.SetActive(false);
        if (m_moveActor)
            Actor?.SetForcePosition(m_position);
        if (m_rotateActor)
            m_actor.Transform.Rotation = Angles.Rotation(m_rotation);
        if (m_scaleActor)
            m_actor.Transform.LocalScale = m_scale;
        if (m_outlineShader)
            Actor?.ChangeOutlineShader();
    }

    public override void Stop()
    {
        if (m_outlineShader)
            Actor?.RestoreShader();
    }
}

/// <summary>A speech bubble over somebody, for as long as its row says.</summary>
public sealed class EventActorTalkbox : EventActorBase
{
    public uint m_uiTalkboxTID;

    /// <summary>How many rows from that one on say the same in other words. One of them is drawn.</summary>
    public int m_variants = 1;

    uint drawn;

    public override eEventComponentType GetEventType() => eEventComponentType.ActorTalkbox;

    public override bool Prepare()
    {
        var variants = Enumerable.Range((int)m_uiTalkboxTID, m_variants);
        drawn = Lots.Draw($"bubble {m_uiTalkboxTID}", variants.Select(id => ((uint)id, 1)));
        if (Tables.TalkBox.FindContext(drawn) is not { } row)
            return false;
        Length = row.m_fTalkboxTime;
        return FindActor() && base.Prepare();
    }

    public override void Play() => VezHUDManager.Instance.ShowTalkbox(m_actor, drawn);
}

/// <summary>Words at the edge of the screen, while the battle goes on. The id of its actor's row is that of the talk.</summary>
public sealed class EventActorSmallTalk : EventActorBase
{
    public override eEventComponentType GetEventType() => eEventComponentType.ActorSmallTalk;

    public override bool Prepare() => FindActor() && base.Prepare();

    public override void Play()
    {
        if (GameMainUI.Current?.GetUIObject().GetInGameDialougeUI is { } panel)
            panel.Get<SmallTalkUI>()?.InitDialogue(m_actorTemplateID.ToString());
    }
}
