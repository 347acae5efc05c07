using Engine.Core;
using Engine.Space;
using Game.Battle;
using Rules.Fight;

namespace Game.Stage;

/// <summary>
/// Whom a clip of a cut-scene is about: the hero; who waits to take over; the monster of a spawn point; any object; a
/// monster made for the scene; the two whom a duel is fought against.
/// </summary>
public enum eEventActorType { PC, ChangePC, SpawnMonster, SceneObject, MonsterTemplate, PVPPCBotE, PVPSpiritBotE }

/// <summary>A clip that does something with somebody.</summary>
public abstract class EventActorBase : EventComponentBase
{
    public eEventActorType m_actorType;

    /// <summary>The spawn point, or a wave whose first it is; or the object.</summary>
    public GameObject? m_actorFindOption;

    /// <summary>The row of the monster that is made.</summary>
    public uint m_actorTemplateID;

    protected GameObject? m_actor;

    /// <summary>Whom the clip is about. None for a mere object, and never a destroyed one.</summary>
    protected BaseLifeObject? Actor => m_actor ? m_actor.GetBelow<BaseLifeObject>(inactive: true) : null;

    public override string GetDesc() => m_actorType switch
    {
        eEventActorType.SpawnMonster or eEventActorType.SceneObject when m_actorFindOption =>
            $"{base.GetDesc()} ({m_actorType} : {m_actorFindOption.Name})",
        eEventActorType.MonsterTemplate => $"{base.GetDesc()} ({m_actorType} : {m_actorTemplateID})",
        _ => $"{base.GetDesc()} ({m_actorType})",
    };

    /// <summary>Looks for whom it is about, and answers whether they are there.</summary>
    protected bool FindActor()
    {
        var opponent = Now.PVPOpponentHero;
        return m_actor = m_actorType switch
        {
            eEventActorType.PC => Actors.GetMainPlayer(),
            eEventActorType.ChangePC => Actors.GetChangePlayer(),
            eEventActorType.SpawnMonster when m_actorFindOption && m_actorFindOption.GetBelow<MobSpawnInfo>() is { } point =>
                Actors.FindSpawnedMonster(point)?.GameObject,
            eEventActorType.SceneObject => m_actorFindOption,
            eEventActorType.PVPPCBotE when opponent != null => Actors.GetPlayer(opponent.HeroIdx),
            eEventActorType.PVPSpiritBotE when opponent != null => Actors.GetPlayer(opponent.CreatureIdx),
            _ => null,
        };
    }

    /// <summary>A monster that only acts: it sees nobody, and goes nowhere by itself.</summary>
    protected GameObject? LoadCutsceneMob(uint tid)
    {
        if (Transform.CreateMonster(tid, eSpawnType.None) is not MonsterFsmLifeObject mob)
        {
            VezLogManager.Error("Invalid actor resource");
            return null;
        }
        mob.EventActor = true;
        mob.Get<NavAgent>()?.Enabled = false;
        mob.GoToState(eMobFsm.Cutscene, mob.GetAniName(eAniName.eBIDL));
        mob.ReSetSightRangeInfo(0);
        return mob.GameObject;
    }

    protected void Appear()
    {
        m_actor!.SetActive(true);
        Actor?.SetVisible(true);
    }

    /// <summary>Back to waiting for a fight.</summary>
    protected void Release()
    {
        (Actor as PlayerFsmLifeObject)?.GoToState(ePlayerFsm.BIdle);
        (Actor as MonsterFsmLifeObject)?.GoToState(eMobFsm.BIdle);
    }
}
