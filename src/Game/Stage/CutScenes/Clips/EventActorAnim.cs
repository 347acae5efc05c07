/*
 * Borrows an actor for a cut-scene: finds or loads it, moves it to this object, runs its clips and
 * gives it back. Prepare readies actor and clips, Play starts CoPlay a frame later, Forward
 * changes to the next clip, and Cleanup restores. m_before holds the pose from before the scene
 * and also marks that it plays, so Forward and the restoring do nothing until CoPlay has set it.
 * An actor that can't be had sets isMissing, and IsOver then reports the end at once.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.App;
using Game.Battle;
using Rules.Fight;
using Rules.Tables;

namespace Game.Stage;

/// <summary>
/// Puts somebody where its object is, and lets them play clips in turn. A clip that was written down for another hero or monster
/// gives way to the actor's own of the same name.
/// </summary>
public sealed class EventActorAnim : EventActorBase
{
    const string NotFound = "EventActorAnim - PrepareActor not found";

    public List<Clip> m_listAnimClip = [];

    /// <summary>The actor is not let go when the scene ends.</summary>
    public bool m_keepCurrentState;

    /// <summary>The actor is not put back when the scene ends.</summary>
    public bool m_keepPositionAfterEvent;

    List<Clip> clips = [];
    ClipPlayer? m_actorAnim;
    (Vector3 Position, Quaternion Rotation)? m_before;
    int m_iCurrentAnim;
    bool isMissing;

    public bool IsPlaying => m_before != null;

    /// <summary>
    /// Taken from the clips as listed, not from the actor's own that may replace them; an empty
    /// entry counts 0.
    /// </summary>
    protected override float MeasuredLength => m_listAnimClip.Sum(clip => clip ? clip.Length : 0);

    public override eEventComponentType GetEventType() => eEventComponentType.ActorAnim;

    /// <summary>The monster of a spawn point may not be there yet: it is looked for when its time has come.</summary>
    public override bool Prepare()
    {
        m_before = null;
        m_actor = null;
        isMissing = false;
        return base.Prepare() && (m_actorType == eEventActorType.SpawnMonster || PrepareActor());
    }

    /// <summary>
    /// False when no clip is left, be it for want of an actor, a ClipPlayer or fitting clips. A
    /// monster loaded for the scene is then removed again and the failure reported.
    /// </summary>
    bool PrepareActor()
    {
        if (m_actorType == eEventActorType.MonsterTemplate)
            m_actor = LoadCutsceneMob(m_actorTemplateID);
        else
            FindActor();
        m_actorAnim = Actor?.GetBelow<ClipPlayer>(inactive: true);
        clips = m_actorAnim ? [.. m_listAnimClip.Where(clip => clip).Select(Retarget).OfType<Clip>()] : [];
        foreach (var clip in clips.Where(clip => !m_actorAnim!.Has(clip.Name)))
            m_actorAnim!.AddClip(clip);
        if (clips.Count > 0)
            return true;
        RemoveOwnMonster();
        Web?.ReqClientErrorTxt(NotFound, $"Nickname - {MyHero.Nickname}  {Transform.Parent?.Name}");
        return false;
    }

    Clip? Retarget(Clip clip)
    {
        var own = Actor!.AniNamePrefix;
        if (m_actorType == eEventActorType.SpawnMonster)
        {
            // Keeps the name from its last underscore on: with the prefix Bear, Wolf_Run_Attack
            // becomes Bear_Attack. A name without one is kept whole, as Max turns -1 into 0.
            var name = own + clip.Name[Math.Max(0, clip.Name.LastIndexOf('_'))..];
            return m_actorAnim![name]?.Clip ?? Load($"Monster/Ani/{name}");
        }
        var prefix = clip.Name.Split('_')[0];
        // Only a clip named after another hero's model is exchanged; others play as they are. For
        // the prefix Mage, Knight_Skill becomes Mage_Skill, sought among the scene clips first,
        // then among the hero's.
        if (m_actorType is not (eEventActorType.PC or eEventActorType.ChangePC or eEventActorType.PVPPCBotE)
            || prefix == own
            || !Enum.GetValues<CharacterConstant>().Any(IsCalledSo))
            return clip;
        var ownClip = clip.Name.Replace(prefix, own);
        return Load($"EventScene/Anim/{ownClip}") ?? Load($"Player/{own}/Ani/{ownClip}");

        bool IsCalledSo(CharacterConstant hero) =>
            Tables.PC.GetPCInfo((uint)hero)?.m_szModelFile == prefix;

        static Clip? Load(string path) =>
            Content.Exists<Clip>(path) ? VezAssetBundleManager.ResourcesLoad<Clip>(path) : null;
    }

    // A frame later, so that a monster that comes with the scene has begun to live.
    public override void Play() => After(0, CoPlay);

    void CoPlay()
    {
        // The search for a spawned monster happens here, not in Prepare; if it fails, the scene
        // needn't wait for this actor.
        if (isMissing = !m_actor && (m_actorType != eEventActorType.SpawnMonster || !PrepareActor()))
            return;
        Appear();
        m_iCurrentAnim = 0;
        if (m_actorType is eEventActorType.SceneObject or eEventActorType.PVPSpiritBotE)
            Actor!.ChangeMotion(clips[0].Name, 0);
        else if (Actor is PlayerFsmLifeObject hero)
            hero.GoToState(ePlayerFsm.CutScene, clips[0].Name);
        else if (Actor is MonsterFsmLifeObject mob)
            mob.GoToState(eMobFsm.Cutscene, clips[0].Name);
        // Saved before Put moves the actor, or Cleanup would bring it back to the scene's place.
        m_before = (m_actor!.Transform.Position, m_actor.Transform.Rotation);
        Put(Transform.Position, Transform.Rotation);
    }

    void Put(Vector3 position, Quaternion rotation)
    {
        Actor!.SetForcePosition(position);
        m_actor!.Transform.Rotation = rotation;
    }

    public override void Forward(float time)
    {
        if (!IsPlaying)
            return;
        base.Forward(time);
        // Goes on only when the current clip has stopped, one clip a call; after the last there is
        // no further change.
        if (m_actorAnim && m_actorAnim.Current is { IsPlaying: false } && m_iCurrentAnim + 1 < clips.Count)
            Actor?.ChangeMotion(clips[++m_iCurrentAnim].Name, 0);
    }

    public override bool IsOver() => isMissing || base.IsOver();

    public override void Cleanup()
    {
        base.Cleanup();
        StopRoutines();
        // A dying actor is neither put back nor released.
        if (m_before is var (position, rotation) && Actor is { } actor && !actor.IsDying())
        {
            if (!m_keepPositionAfterEvent)
                Put(position, rotation);
            if (!m_keepCurrentState
                && m_actorType is not (eEventActorType.SceneObject or eEventActorType.PVPSpiritBotE or eEventActorType.MonsterTemplate))
                Release();
        }
        m_before = null;
        RemoveOwnMonster();
    }

    /// <summary>
    /// Touches only a monster that LoadCutsceneMob made for this scene; actors of other types stay
    /// in the world.
    /// </summary>
    void RemoveOwnMonster()
    {
        if (m_actorType == eEventActorType.MonsterTemplate && Actor is { } mob)
            Actors.RemoveMonster(mob.SerialID, 0);
    }
}
