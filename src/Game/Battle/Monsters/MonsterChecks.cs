using Engine.Animation;
using Engine.Core;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eAniName;

namespace Game.Battle;

/// <summary>What monsters take for granted of their bodies, and projectiles of their rows.</summary>
static class MonsterChecks
{
    [ContentRule]
    static void BodiesHaveTheClipsThatTheirRowsNeed(MonsterResourceTemplate table, ContentReport report)
    {
        foreach (var row in table.Collection.Values.Where(row => row.m_eMonsterType != MonsterType.FOLLOWER_MONSTER))
        {
            var path = "Monster/" + row.m_szModelFile;
            if (!Content.Exists<GameObject>(path)) // that is said of all models
                continue;
            var model = Content.Load<GameObject>(path)!;
            if (model.GetBelow<ClipPlayer>(inactive: true) is not { } player)
            {
                report.Add(row, $"{path} has no clips");
                continue;
            }
            if (model.Tag != ActorTag.Mob || !Content.Exists<GameObject>(path + "_LOD"))
                report.Add(row, $"{path} is a body without tag=\"{ActorTag.Mob}\": nobody could fight it");
            var prefix = BaseLifeObject.GetAniNamePrefix(player);
            foreach (var clip in Needs(row).Select(ending => prefix + ending).Distinct())
                if (!player.Clips.Any(has => has.Name == clip))
                    report.Add(row, $"{path} has no clip {clip}");
            if (row.m_fNatk1Chance is > 0 and < 1)
                report.Add(row, "m_fNatk1Chance is a percentage times 1000: 60000 for 60 %");
        }
    }

    static IEnumerable<string> Needs(MonsterResInfo row)
    {
        var clips = new List<eAniName> { eNIDL, eBIDL, eDIE };
        Add(row.m_fMoveSpeed > 0, eRUN);
        Add(row.m_fNatkUseRange >= 0, eNATK1);
        Add(row.m_iAIType == (int)eMonsterAI.eAI_Loiter, eWALKL, eWALKR, eWALKB);
        Add(row.CanBePushed, eDMG_NOR, eDMG_CRE);
        Add(row.CanFall, eDMG_UP, eDMG_DOWN, eDOWN, eUP);
        Add(row.m_eMonsterType == MonsterType.SPECIAL_MONSTER, eESCAPE);
        var skills = SkillsOf(row).ToList();
        Add(skills.Exists(skill => skill.m_iPreSkillAI == 1), eINS9);
        Add(skills.Exists(skill => skill.m_iPreSkillAI == 2), eNATK_DASH);
        return clips.Select(Motions.GetAniSuffix).Concat(skills.Select(skill => "_" + skill.m_szMotionName));

        void Add(bool isSo, params ReadOnlySpan<eAniName> more) => clips.AddRange(isSo ? more : []);
    }

    /// <summary>Its own skills, and those of which it may draw some.</summary>
    static IEnumerable<SkillInfo> SkillsOf(MonsterResInfo row) => Tables.Skill.Collection.Values
        .Where(skill => row.m_arrSkillTIDRef.Contains(skill.m_uID)
            || skill.m_uID >= row.m_uiEliteSkillIDMin && skill.m_uID <= row.m_uiEliteSkillIDMax);

    /// <summary>How long for is measured by a test that tries them all.</summary>
    [ContentRule]
    static void SkillsAreAnnounced(MonsterResourceTemplate table, ContentReport report)
    {
        foreach (var row in table.Collection.Values.Where(IsFoe))
            foreach (var skill in SkillsOf(row).Where(skill => !IsAnnounced(row, skill)))
                report.Add(row, $"nothing announces skill {skill.m_uID}, {skill.m_szMotionName} of {row.m_szModelFile}: "
                    + "before its blow, show a ShowSkillGuide, a Lane or a Gleam, or else the Mark of its missile");

        static bool IsFoe(MonsterResInfo row) =>
            row.m_eMonsterType is not (MonsterType.FOLLOWER_MONSTER or MonsterType.NPC_MONSTER or MonsterType.NPC_NORMAL_MONSTER);
    }

    static bool IsAnnounced(MonsterResInfo row, SkillInfo skill)
    {
        if (Tables.Missile.Collection.GetValueOrDefault(skill.m_uMissileTIDRef) is { m_szDecalResName: not ("" or "0") })
            return true;
        var events = Tables.MotionEvent.GetEventAniContext(row.m_szSheetName)
            ?.FirstOrDefault(clip => IsOf(clip.arrAniName));
        var effects = Tables.MotionEffect.GetEffectContext(row.m_szSheetName)
            ?.FirstOrDefault(clip => IsOf(clip.arrAniName));
        var happens = events?.Kinds.Zip(events.arrDelayTime).ToList() ?? [];
        var shown = effects?.arrEffResPath.Zip(effects.arrDelayTime).ToList() ?? [];
        var blow = happens.Where(one => Motions.IsAttackEvent(one.First)).Min(one => (float?)one.Second) ?? float.MaxValue;
        return happens.Exists(one => one.First == eAniEventType.Event_ShowSkillGuide && one.Second < blow)
            || shown.Exists(one => IsWarning(Path.GetFileName(one.First)) && one.Second < blow);

        bool IsOf(string[] clip) => clip[0].EndsWith("_" + skill.m_szMotionName, StringComparison.Ordinal);

        static bool IsWarning(string effect) => effect.StartsWith("Lane") || effect.StartsWith("Gleam");
    }

    [ContentRule]
    static void PlainAttacksCanHurt(MonsterResourceTemplate table, ContentReport report)
    {
        foreach (var row in table.Collection.Values)
        {
            if (row.m_eMonsterType == MonsterType.FOLLOWER_MONSTER || row.m_fNatkUseRange < 0)
                continue;
            var isBoss = row.m_eMonsterType
                is MonsterType.BOSS_MONSTER or MonsterType.RAID1_BOSS_MONSTER or MonsterType.RAID2_BOSS_MONSTER;
            foreach (var events in Tables.MotionEvent.GetEventAniContext(row.m_szSheetName) ?? [])
                if (events.arrAniName is [var clip, ..]
                    && (clip.EndsWith(Motions.GetAniSuffix(eNATK1)) || clip.EndsWith(Motions.GetAniSuffix(eNATK2))))
                    foreach (var blow in events.Kinds.Where(Motions.IsAttackEvent).Distinct())
                        if (!FsmMobNatkState.StrikesWith(Motions.GetInputTypeFromEventType(blow), isBoss))
                            report.Add(row, $"{clip} hurts nobody with blow=\"{blow.ToString()["Event_Attack_".Length..]}\": "
                                + "a plain attack takes none" + (isBoss ? " but KnockBack and KnockBackStrong" : ""));
        }
    }

    [ContentRule]
    static void MissilesCanFly(MissileTemplate table, ContentReport report)
    {
        var kinds = typeof(LauncherMovement).Assembly
            .GetTypes()
            .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(LauncherMovement)))
            .ToDictionary(type => type.Name[..^"Movement".Length]);
        foreach (var row in table.Collection.Values)
            if (!kinds.TryGetValue(row.m_szMissileType, out var kind))
                report.Add(row, $"no missile flies as \"{row.m_szMissileType}\"{Nearest.Hint(row.m_szMissileType, kinds.Keys)}");
            else if (kind.IsAssignableTo(typeof(AreaTimeMissileMovement))
                && (row.m_fExplosionLoop <= 0 || row.m_fExplosionLoop > row.m_fExplosionTime))
                report.Add(row, "an area hits every m_fExplosionLoop seconds: that has to be above 0, and m_fExplosionTime at most");
    }
}
