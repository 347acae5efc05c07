using Engine.Core;
using Game.App;
using Game.Render;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// Makes the missiles of a battle and keeps them until they end. How one flies is up to its movement; this turns an
/// attack into as many as its row says. It goes with its scene.
/// </summary>
public sealed class VezMissileManager : MonoSingleton<VezMissileManager>
{
    internal const float FarAhead = 50;
    const string Carrier = "Missile/Missile";

    // Frame lengths add up to a little less than the sum that was meant.
    const double Slack = 1e-4;

    static readonly Dictionary<string, Type?> movements = [];

    readonly Dictionary<long, (GameObject Carrier, GameObject Owner, GameObject Looks)> m_mapMissile = [];
    readonly List<BasicMissileInfo> volley = new(32);
    readonly List<(BasicMissileInfo Shot, double Due, int Frame)> waiting = new(32);
    long m_lMissileID;

    /// <summary>What was read beforehand. When a stage begins, all is let go that nobody holds.</summary>
    readonly HashSet<GameObject> ready = [];

    internal SpareEffects Spares => field ??= new(Transform);

    /// <summary>How many missiles there have been.</summary>
    public long Made => m_lMissileID;

    /// <param name="uiCurSkillCode">0 for a normal attack.</param>
    /// <param name="eInputEventType">How it moves those whom it hits.</param>
    public void AttackMissile(uint uiUnitCode, GameObject? goOwner, GameObject? goTarget, uint uiCurSkillCode, eInputType eInputEventType)
    {
        if (!goOwner)
            return;
        if (uiUnitCode == 0)
        {
            VezLogManager.Warning("missile num 0 - {0}", goOwner.Name);
            return;
        }
        var own = Actors.IsOwnPlayer(goOwner) ? goOwner.Actor<SkillLifeObject>() : null;
        if (own)
            VezNetworkManger.TCP_PVP?.ReqTcpPvpAttackMissile(
                uiUnitCode, own.SerialID, goTarget.Actor()?.SerialID ?? 0, uiCurSkillCode, own.CurSkillSequence, own.CurNatkSequence);
        if (Tables.Missile.FindContext(uiUnitCode) is not { } row)
            return;
        if (GetMissileDummy(goOwner, row.m_szDummy) is not { Transform.Position: var start } dummy)
        {
            VezLogManager.Debug("missileDummy not found - unicode {0}", row.m_szDummy);
            return;
        }
        var shot = new BasicMissileInfo
        {
            uiUnitCode = uiUnitCode, goOwner = goOwner, goOwnerDummy = dummy, goTarget = goTarget ? goTarget : null,
            v3StartPos = start, v3DestPos = start + FarAhead * goOwner.Transform.Forward.Flat(),
            fDelayTime = row.m_fFireArrayDelay, fProjectileTime = row.m_fProjectileTime, fHitDelayTime = row.m_fHitDelay,
            fExpResScale = row.m_fExplosionResScale, fExpTime = row.m_fExplosionTime, fReExpTime = row.m_fExplosionLoop,
            fDecalScale = row.m_fDecalResScale, fDecalTime = row.m_fDecalResTime,
            eInputEventType = eInputEventType, uiSkillCode = uiCurSkillCode,
            iSkillSequence = own?.CurSkillSequence ?? 0, iNatkSequence = own?.CurNatkSequence ?? 0,
            fSkillAddDmgPer = goOwner.Actor()?.Attr.StatusBuff.SkillAddDmgPer ?? 0,
        };
        if (Tables.Skill.Collection.TryGetValue(uiCurSkillCode, out var skill))
            shot.fSkillScope = skill.m_fHitRange;
        if (!MissilePatterns.Spread(ref shot, row, volley))
            Launch(shot);
        foreach (var one in volley)
            waiting.Add((one, Time.Now + one.fDelayTime - Slack, Time.Frame));
        volley.Clear();
    }

    /// <summary>Launches the shots of volleys whose time has come; at the earliest in the frame after their attack.</summary>
    void DelayedMissileAttack()
    {
        for (var i = 0; i < waiting.Count; i++)
            if (waiting[i].Due <= Time.Now && waiting[i].Frame != Time.Frame)
            {
                var shot = waiting[i].Shot;
                waiting.RemoveAt(i--);
                Launch(shot);
            }
    }

    void Launch(BasicMissileInfo shot)
    {
        if (shot.goOwner && CreateMissile(shot.goOwner, shot.uiUnitCode) is { } missile)
            missile.GetBelow<LauncherMovement>()!.LaunchMissile(shot.uiUnitCode, shot);
    }

    /// <summary>Reads what the missile of a skill shows, and so on for the skills that are linked to that.</summary>
    public static void PreloadForSkill(uint skill)
    {
        const int mostLinks = 3;
        for (var i = 0; i < mostLinks; i++)
        {
            if (Tables.Skill.Collection.GetValueOrDefault(skill) is not { } row)
                return;
            Preload(row.m_uMissileTIDRef);
            skill = row.m_uLinkSkillTIDRef;
        }
    }

    /// <summary>Reads what a missile shows, so that its first shot need not.</summary>
    public static void Preload(uint uiUnitCode)
    {
        if (Tables.Missile.Collection.GetValueOrDefault(uiUnitCode) is not { } row)
            return;
        Keep(VezAssetBundleManager.ResourcesLoad<GameObject>(Carrier));
        foreach (var name in (ReadOnlySpan<string>)[row.m_szResName, row.m_szExpResName, row.m_szDecalResName])
            Keep(LauncherMovement.FindEffect(name));

        static void Keep(GameObject? template)
        {
            if (template)
                Instance.ready.Add(template);
        }
    }

    /// <summary>Makes a missile, which waits to be launched. Null if its row names what isn't there.</summary>
    public GameObject? CreateMissile(GameObject goOwner, uint uiUnitCode)
    {
        if (Tables.Missile.FindContext(uiUnitCode) is not { } row
            || VezAssetBundleManager.Instantiate(Carrier, goOwner.Transform.Position, goOwner.Transform.Rotation) is not { } carrier)
            return null;
        if (VezAssetBundleManager.ResourcesLoad<GameObject>("Fx/" + row.m_szResName) is not { } looks
            || (AddLooks(row, looks, carrier).Get<LauncherMovement>() ?? GetMissileScript(row, carrier)) is not { } movement)
        {
            DestroyNow(carrier);
            return null;
        }
        m_mapMissile[++m_lMissileID] = (carrier, goOwner, looks);
        movement.SetID(m_lMissileID);
        movement.SetMissileInfo(uiUnitCode, goOwner);
        return carrier;
    }

    GameObject AddLooks(MissileInfo row, GameObject template, GameObject carrier)
    {
        var looks = Spares.Take(template, carrier.Transform);
        looks.Transform.LocalPosition = default;
        VezEffectManager.SetEffectScale(looks, looks.Transform.LocalScale * row.m_fFlyingResScale);
        return looks;
    }

    /// <summary>The class of a movement is called like its kind.</summary>
    static LauncherMovement? GetMissileScript(MissileInfo row, GameObject carrier)
    {
        if (!movements.TryGetValue(row.m_szMissileType, out var type))
            type = movements[row.m_szMissileType] = Type.GetType($"{typeof(LauncherMovement).Namespace}.{row.m_szMissileType}Movement");
        return type is { IsAbstract: false } && type.IsSubclassOf(typeof(LauncherMovement))
            ? (LauncherMovement)carrier.Add(type)
            : null;
    }

    public static GameObject? GetMissileDummy(GameObject goObject, string szDummyName) =>
        goObject.Name == szDummyName ? goObject : goObject.Transform.FindDescendant(szDummyName)?.GameObject;

    /// <summary>How many missiles are on their way.</summary>
    public int Count => m_mapMissile.Count;

    public GameObject? GetMissile(long ID) =>
        m_mapMissile.TryGetValue(ID, out var missile) && missile.Carrier ? missile.Carrier : null;

    /// <summary>Whether an actor has a missile in the air.</summary>
    public bool CheckMissileOwner(GameObject goOwner)
    {
        foreach (var (carrier, owner, _) in m_mapMissile.Values)
            if (carrier && owner == goOwner)
                return true;
        return false;
    }

    /// <param name="fDelayTime">Seconds for which it is still seen.</param>
    public void RemoveMissile(long ID, float fDelayTime = 0)
    {
        if (!m_mapMissile.Remove(ID, out var missile))
            return;
        // One that closes or flies by itself is not as it was.
        if (fDelayTime == 0
            && IsActive
            && missile.Carrier
            && missile.Carrier.Get<LauncherMovement>()
            && missile.Carrier.Transform.ChildCount > 0)
            Spares.GiveBack(missile.Carrier.Transform.GetChild(0).GameObject, missile.Looks);
        Destroy(missile.Carrier, fDelayTime);
    }

    /// <summary>Takes all missiles away, also those that were still to come.</summary>
    public void RemoveAllMissile()
    {
        waiting.Clear();
        foreach (var id in m_mapMissile.Keys.ToList())
            RemoveMissile(id);
    }

    protected override void OnFrame() => Spares.Collect();

    protected override void OnLateFrame() => DelayedMissileAttack();

    protected override void OnDisable() => RemoveAllMissile();
}
