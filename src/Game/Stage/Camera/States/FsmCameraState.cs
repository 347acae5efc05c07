/*
 * Gives the camera states their common ground: the movement they steer, the current target, the
 * pause flag and the search for targets. States get a target through GetCameraTarget and must cope
 * with null. PauseCamera only sets the flag; a state that is to stand still has to check it
 * itself.
 */
using System.Numerics;
using Engine.Core;
using Game.App;
using Rules.Tables;

namespace Game.Stage;

/// <summary>
/// One way in which the camera of a battle moves. States place it late in the frame, when the actors stand where they will
/// be seen.
/// </summary>
public abstract class FsmCameraState(CameraMovement parent) : FSMState
{
    static readonly MonsterType[] bosses = [MonsterType.BOSS_MONSTER, MonsterType.RAID2_BOSS_MONSTER];

    protected readonly CameraMovement m_cParent = parent;
    protected CameraTarget? m_target;
    protected bool m_bPause;

    public abstract eCameraState GetStateType();

    /// <summary>
    /// An entry without a parameter arrives as null, so each state must accept that.
    /// </summary>
    public sealed override void OnEnter() => OnEnter(null);

    public void PauseCamera(bool bPause) => m_bPause = bPause;

    public virtual void ResetMainPlayer(GameObject? goPlayer) { }

    public virtual void ChangeTarget(GameObject? goTarget) { }

    protected static CameraTarget? GetCameraTarget(eCameraTargetType type)
    {
        var found = Find(type);
        return found ? new(found) : null;
    }

    /// <summary>
    /// A boss is found even without a main player, the first kind in bosses before the second. The
    /// nearest monster is null when the hero has no targets.
    /// </summary>
    static GameObject? Find(eCameraTargetType type)
    {
        if (type == eCameraTargetType.Boss)
            return bosses.SelectMany(kind => Actors.GetMonsterWithType(kind, true)).FirstOrDefault()?.GameObject;
        if (Actors.GetMainPlayer() is not { } hero
            || type is not (eCameraTargetType.PC or eCameraTargetType.NearestMonster))
            return null;
        if (type == eCameraTargetType.PC)
            return hero;
        List<GameObject> foes = [];
        Actors.GetTargetsWithTag(hero, foes);
        return foes.MinBy(foe => Vector3.DistanceSquared(foe.Transform.Position, hero.Transform.Position));
    }
}
