using System.Numerics;
using OvrinCommon;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Social;
using Server.Web;

namespace Server.Play;

/// <summary>
/// Somebody in a room, a person or a made-up player, as the server
/// counts it. Hero and partner share all but their bodies.
/// </summary>
sealed class Fighter : IConditions
{
    /// <summary>Takes what the room needs of the hero, which is not looked at again.</summary>
    /// <param name="seat">From 1 on.</param>
    public Fighter(Call call, Guest? guest, OvrinCommon.StatusInfo stats, PVP_TEAM team, int seat)
    {
        var hero = Stats.Model(call);
        Guest = guest;
        WireStats = stats;
        IsMadeUp = guest == null;
        Bodies = [Body = new(hero, CharacterType.HERO), new(hero, CharacterType.SPIRIT)];
        Attr = new(hero.hero_id);
        Attr.SetAttribute(new(stats));
        Pipe = new CharacterDamagePipeLine(Attr);
        Help = [.. from help in new CalculateHeroState(hero).GetHelp()
                   let what = Tables.Condition.Collection.GetValueOrDefault(help.Condition)
                   where help.Terms != 0 && what != null
                   select (new TermsOption(help.Terms, this), what)];
        Card = new()
        {
            Entity = guest == null ? 0 : (uint)hero.hero_idx, AccountIdx = call.Account.Index,
            HeroIdx = hero.hero_idx, HeroId = (int)hero.hero_id, HeroNickname = hero.Nickname,
            CreatureIdx = hero.CreatureIdx, CreatureId = (int)hero.CreatureId,
            Team = team, PosIndex = seat, HeroHp = Attr.MaxHP,
            HeroLevel = call.Hero.Level, MasterLevel = call.User.MasterLevel,
            WarPoint = stats.IWarPoint, CountryCode = OtherHeroes.CountryOf(call),
            CreatureCore = { call.Hero.CoreInventory.Values.Where(core => core.Equipped).Select(core => core.Clone()) },
        };
        foreach (var piece in hero.GetEquipItemData().Select(item => item.context))
            Card.RenderItemIdMap[(int)piece.m_eEquipSlot] = (int)piece.m_uID;
        foreach (var piece in hero.GetEquipCostumes().Select(costume => costume.Dyed))
            Card.RenderItemIdMap[(int)piece.m_eEquipSlot] = (int)piece.m_uID;
        if (IsMadeUp)
            Presence.Show(call);
    }

    /// <summary>The world boss, where he waits for his party.</summary>
    /// <param name="party">How many they are.</param>
    public Fighter(WorldBossInfo boss, int party)
    {
        var kind = Tables.Monster.GetMonsterResInfo(boss.m_uMonsterResourceTIDRef)!;
        var level = Tables.MonsterStat.Collection[boss.m_uMonsterStatusTIDRef];
        WireStats = new()
        {
            FATK = kind.m_fAbilityAT * level.m_iAttack * BossRules.AttackAgainst(party),
            FDEF = kind.m_fAbilityDF * level.m_iDefence,
            FHP = kind.m_fAbilityHP * level.m_iHealth * BossRules.HealthAgainst(party),
        };
        IsBoss = true;
        Radius = kind.m_fNavMeshAgentRadius;
        Place = BaseTemplate.ConvertStringToVector3(boss.m_szBOSSpawnCoordinates);
        Bodies = [Body = new(kind)];
        Attr = new(kind);
        Attr.SetAttribute(new(WireStats));
        Pipe = new MonsterDamagePipeLine(Attr);
        Card = new() { Team = PVP_TEAM.Red };
    }

    public bool IsBoss { get; }

    /// <summary>How much nearer than its middle it is to whoever strikes it. Heroes count as points.</summary>
    public float Radius { get; }

    /// <summary>What the others are told of the fighter.</summary>
    public PVPOtherHero Card { get; }

    public OvrinCommon.StatusInfo WireStats { get; }
    public bool IsMadeUp { get; }

    /// <summary>The player's link. None for a made-up player, and for one who has left.</summary>
    public Guest? Guest { get; set; }

    /// <summary>Whether its game has heard that a match was found, and come in.</summary>
    public bool HasJoined { get; set; }

    /// <summary>Whether it has done what the room is waiting for.</summary>
    public bool IsReady { get; set; }

    public bool HasLeft => !IsMadeUp && !IsBoss && Guest == null;
    public bool IsStanding => !HasLeft && !Attr.IsDead();

    // ---- In the fight

    public Body[] Bodies { get; }

    /// <summary>The body that is on the field.</summary>
    public Body Body { get; set; }

    public CharacterAttribute Attr { get; }
    public BaseDamagePipeLine Pipe { get; }
    public Vector3 Place { get; set; }
    public ePlayerFsm State { get; set; }
    public string Clip { get; set; } = "";
    public int Blitz { get; set; }

    /// <summary>The number of the last report of each body's place.</summary>
    public Dictionary<long, uint> Sequences { get; } = [];

    /// <summary>
    /// When it last told its place, by the room's clock, and for how long its body was away from that.
    /// </summary>
    public double HeardOf { get; set; }

    /// <inheritdoc cref="HeardOf"/>
    public double SecondsUp { get; set; }

    /// <summary>When its state began, by the room's clock.</summary>
    public double StateSince { get; set; }

    /// <summary>Whether its state and its clip protect it: they do if it was free to begin them.</summary>
    public bool IsProtected { get; set; }

    /// <summary>When its rage ends, by the room's clock.</summary>
    public double RageUntil { get; set; }

    /// <summary>When each skill was begun last, and whom it has hit since.</summary>
    public Dictionary<Art, (double Begun, List<Fighter> Hit)> Uses { get; } = [];

    /// <summary>For each enemy, the moment at which its normal attacks on it are paid off.</summary>
    public Dictionary<Fighter, double> StrikesUntil { get; } = [];

    public List<Affliction> Conditions { get; } = [];

    /// <summary>What gear and follower do for it now and then.</summary>
    public List<(TermsOption When, ConditionInfo What)> Help { get; } = [];

    /// <summary>Its hits without a pause, and the last of them by the room's clock.</summary>
    public (int Count, double Last) Combo { get; set; }

    /// <summary>Skills since hero and partner changed places by one.</summary>
    public int ComboStack { get; set; }

    /// <summary>Tells its help that something has happened for which that may be waiting.</summary>
    public void Report(TermsType type, float value = 1) => Help.ForEach(help => help.When.SetTermsValue(type, value));

    public Body? BodyOf(long serial) => Array.Find(Bodies, body => body.Serial == serial);

    public bool Has(ConditionType type) => Conditions.Exists(one => one.Row.m_eCondition == type);

    public float RateOf(ConditionType type) => Conditions.Find(one => one.Row.m_eCondition == type)?.Row.m_fValue ?? 0;
}

/// <summary>A condition while it lasts.</summary>
/// <param name="Damage">Each second.</param>
sealed record Affliction(ConditionInfo Row, Fighter Source, double Until, int Damage = 0);
