using Game.App;
using Game.Battle;
using Game.Model;
using Game.Tables;
using Tools.Bench.Battle;

namespace Game.Tests;

/// <summary>Each layout of raids, rifts and towers, played by the automatic mode at the power that it asks for. The output has the times.</summary>
public sealed class ChallengeModeStageTests(StageFixture stage) : IClassFixture<StageFixture>
{
    readonly List<string> faults = [];
    int played;

    /// <summary>Answers the kinds of monster that were seen.</summary>
    HashSet<MonsterType> Play(ContentType content, SceneType scene, uint id, uint level, int power)
    {
        var (kind, seen) = (CharacterConstant.RESIAK + played++ % 3, new HashSet<MonsterType>());
        stage.PlayUntil(() => !VezSceneManager.Instance.IsLoading && !AutoFade.isFade);
        stage.Results.Clear();
        stage.Errors.Clear();
        Trial.SignIn(kind, level, power);
        Dice.Seed((int)id);
        VezDataManager.GameData.eContinueAuto = eAutoMode.Mode_Skill;
        VezDataManager.GameData.SetGamePlayInfo(content, id);
        VezSceneManager.Instance.LoadScene(scene, id);
        Assert.True(stage.PlayUntil(() => VezSceneManager.Instance.IsCurrentSceneType(scene) && !VezSceneManager.Instance.IsLoading && !AutoFade.isFade));
        while (stage.PlayToEnd(seconds: 1) == null && !StageFixture.Hero.IsDying() && VezTimeManager.Instance.RealPlayTime < 330)
            seen.UnionWith(StageFixture.Monsters.Select(monster => monster.MobType));

        var line = $"{kind} in {content} {id}: {VezTimeManager.Instance.RealPlayTimeInSecond} s, {StageFixture.Hero.Attr.GetHPRate():P0} of its health left";
        TestContext.Current.TestOutputHelper!.WriteLine(line);
        faults.AddRange(stage.Errors.Distinct());
        if (stage.Results is not [true, ..])
            faults.Add($"{line}, among {StageFixture.Monsters.Count}");
        return seen;
    }

    [Fact]
    public void Each_raid_is_won_against_both_forms_of_its_boss()
    {
        foreach (var row in VezTemplateManager.RaidTemplate.Collection.Values.DistinctBy(row => row.m_szIngamePrefab))
            if (!Play(ContentType.RAID, SceneType.RaidScene, row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower)
                .IsSupersetOf([MonsterType.RAID1_BOSS_MONSTER, MonsterType.RAID2_BOSS_MONSTER]))
                faults.Add($"the boss of {row.m_uID} never changed");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Each_rift_is_won()
    {
        foreach (var row in VezTemplateManager.DailyInvasion.Collection.Values.DistinctBy(row => row.m_szIngamePrefab))
            Play(ContentType.DAILY, SceneType.DailyInvasionScene, row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Each_kind_of_floor_is_won()
    {
        foreach (var row in VezTemplateManager.InfiniteTower.Collection.Values.Where(row => row.m_iFloor > 2).DistinctBy(row => row.m_szIngamePrefab))
            Play(ContentType.INFINITE_TOWER, SceneType.InfiniteTowerScene, row.m_uID, row.m_uMonsterStatusTIDRef, row.m_iOfferPower);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
