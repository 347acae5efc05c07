using System.Collections;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Model;
using Game.Stage;
using Rules.Tables;

namespace Game.Battle;

// What an actor will need is read while a loading screen is still there.
partial class VezPlayerManager
{
    static readonly string[] battleClips =
    [
        "_NIDL", "_BIDL", "_NATK1", "_NATK2", "_NATK3", "_NATK4", "_DIE", "_RUN",
        "_DMG_NOR", "_DMG_CRE", "_DMG_UP", "_DMG_DOWN", "_DOWN", "_UP", "_STUN", "_DASH", "_DEF", "_DOD", "_TAG_IN", "_INS_TAG_IN",
        "_INS1", "_INS101", "_INS102", "_INS2", "_INS201", "_INS202", "_INS3", "_INS301",
        "_RUN1", "_RAGE", "_INS_BLITZ", "_INS_TAG_OUT", "_INS_PS1", "_INS_PS101", "_INS_PS2", "_INS_PS201",
        "_INS_M_PRE", "_INS_M", "_INS_S",
    ];

    /// <summary>What belongs to the player's own hero and partner stays from scene to scene, since this refers to it.</summary>
    readonly HashSet<object> m_mapPreloadAni = [];

    /// <summary>What belongs to the monsters of this scene, by their models.</summary>
    readonly Dictionary<string, List<object?>> m_mapPreloadedMob = [];

    readonly WaitingBodies waitingBodies = new();

    /// <summary>
    /// The model of a hero or a partner, its clips and their effects. The first that it yields is its progress.
    /// </summary>
    public IEnumerator PreloadPCResources(uint uiUnitCode, bool isLobby)
    {
        if (Tables.PC.GetPCInfo(uiUnitCode) is not { } row)
            return Preloading.InTurn([]);
        var name = row.m_szModelFile;
        var hero = MyHero;
        var kept = uiUnitCode == hero.hero_id || uiUnitCode == hero.CreatureId ? m_mapPreloadAni : null;
        List<string> clips = [.. (isLobby ? LobbyPlayerLifeObject.ClipEndings : battleClips).Select(ending => name + ending)];
        if (!isLobby && Now.GamePlayType == ContentType.TUTORIAL)
            clips.Add(name + "_TUTORIAL");
        var effects = Tables.MotionEffect.GetPreloadList(name, clips);
        return Preloading.InTurn(
        [
            Preloading.AtOnce<GameObject>([GetModelPath(row, isLobby), .. effects], kept),
            Preloading.AtOnce<Clip>(clips.Select(clip => $"Player/{name}/Ani/{clip}"), kept),
            Preloading.AtOnce<Sprite>(isLobby ? [] : [Pictures.EntranceOf(name)]),
        ]);
    }

    /// <summary>Lets go of the clips of the hero who is no longer played.</summary>
    public void RemovePreLoadAnimationClip() => m_mapPreloadAni.Clear();

    /// <summary>
    /// For each monster that will come: its body, the clips that don't come with it, its effects and its missiles.
    /// </summary>
    public void PreloadMobResources(uint uiUnitCode)
    {
        if (Tables.Monster.GetMonsterResInfo(uiUnitCode) is not { } row)
            return;
        VezMissileManager.Preload(row.m_uiNormalAttackMissileTIDRef);
        foreach (var skill in row.m_arrSkillTIDRef)
            VezMissileManager.PreloadForSkill(skill);
        if (row.m_iEliteMonsterSkillNum > 0) // it will draw some of these
            for (var skill = row.m_uiEliteSkillIDMin; skill <= row.m_uiEliteSkillIDMax; skill++)
                VezMissileManager.PreloadForSkill(skill);
        if (row.m_eMonsterType == MonsterType.BOSS_MONSTER)
            VezEventSceneManager.PreloadEventScene(MonsterFsmLifeObject.BossKillScene);
        if (row.m_eMonsterType is MonsterType.BOSS_MONSTER or MonsterType.RAID1_BOSS_MONSTER or MonsterType.RAID2_BOSS_MONSTER)
            VezAssetBundleManager.ResourcesLoadAsync<Sprite>(row.m_szIconIMG); // his face comes with his great skill
        if (VezAssetBundleManager.ResourcesLoad<GameObject>(GetMonsterPath(uiUnitCode, isLobby: false)!) is not { } model)
            return; // the stage is played without it; the log tells when it is wanted
        waitingBodies.Add(model);
        if (m_mapPreloadedMob.ContainsKey(row.m_szModelFile))
            return;
        var clips = "Monster/Ani/" + BaseLifeObject.GetAniNamePrefix(model.GetBelow<ClipPlayer>(inactive: true));
        string[] endings = Now.GamePlayType switch
        {
            ContentType.ZARN => ["_WALK_L", "_WALK_R", "_WALK_B"],
            ContentType.DAILY => [],
            _ => ["_CUT"],
        };
        m_mapPreloadedMob[row.m_szModelFile] =
        [
            model, .. endings.Select(ending => VezAssetBundleManager.ResourcesLoad<Clip>(clips + ending)),
            .. Tables.MotionEffect
                .GetPreloadMobList(row.m_szSheetName)
                .Select(VezAssetBundleManager.ResourcesLoad<GameObject>),
        ];
    }

    public void ResetPreloadedMob()
    {
        m_mapPreloadedMob.Clear();
        waitingBodies.Clear();
    }
}
