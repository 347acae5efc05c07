using Rules.Failures;
using Rules.Model;
using Rules.Tables;
using static Game.Tests.TableRows;

namespace Game.Tests;

public sealed class TableLookupTests
{
    public TableLookupTests() => Tables.CreateTemplate();

    [Fact]
    public void Stages_of_a_dungeon_stand_in_their_order_and_the_one_that_opens_first_speaks_for_it()
    {
        var zarn = Tables.Zarn;
        ZarnInfo Stage(int level, uint opens) => new() { m_eZarnLevel = ZarnLevel.NORMAL, m_eModeType = ModeType.ZARN, m_iLevel = level, m_uOpenScenarioTIDRef = opens };
        Fill(zarn, Stage(3, 30), Stage(1, 10), Stage(2, 10));

        Assert.Equal([1, 2, 3], zarn.GetZarnStages(ZarnCategory.FIRST, ZarnLevel.NORMAL, ModeType.ZARN).Select(z => z.m_iLevel));
        Assert.Equal([2u], zarn.GetZarnCategoryInfo().Select(z => z.m_uID));
        Assert.Throws<ClientException.StageInfoNotFound>(() =>
            zarn.GetZarnLevelInfo(ZarnCategory.FIRST, ZarnLevel.MASTER, ModeType.ZARN));
    }

    [Fact]
    public void Chances_of_a_group_decide_which_one_comes()
    {
        Fill(Tables.ZarnGimmick,
            new() { m_uGimmickGroupID = 1, m_iGroupChanceCheck = 0 },
            new() { m_uGimmickGroupID = 2, m_iGroupChanceCheck = 100_000 },
            new() { m_uGimmickGroupID = 1, m_iGroupChanceCheck = 100_000 });
        Fill(Tables.SpecialMonster, new() { m_uGroupID = 1, m_iGroupChance = 0 },
            new() { m_uGroupID = 1, m_iGroupChance = 100_000 });

        Assert.Equal(3u, Tables.ZarnGimmick.GetZarnGimmickID(1)!.m_uID);
        Assert.Null(Tables.ZarnGimmick.GetZarnGimmickID(9));
        Assert.Equal(2u, Tables.SpecialMonster.GetRandomSpecialMonster(1).m_uID);
        Assert.Throws<ClientException.WrongChanceValue>(() => Tables.SpecialMonster.GetRandomSpecialMonster(9));
    }

    [Fact]
    public void The_level_after_the_last_is_the_last()
    {
        var growth = Tables.SkillGrowth;
        Fill(growth,
            new() { m_uSkillTIDRef = 7, m_iSkillLv = 1 }, new() { m_uSkillTIDRef = 7, m_iSkillLv = 2 }, new() { m_uSkillTIDRef = 8, m_iSkillLv = 3 });

        Assert.Equal([2u, 2u, 3u], new uint[] { 1, 2, 3 }.Select(id => growth.FindNextLevelInfo(id)!.m_uID));
        Assert.Null(growth.FindNextLevelInfo(123));
    }

    [Fact]
    public void Words_take_new_lines_and_values_and_a_hero_without_its_own_says_what_all_say()
    {
        Fill(Tables.String, new() { m_szData = @"A\nB" }, new() { m_szData = "{0}/{1}" },
            new() { m_szData = "{1} more of {0}" });
        Tables.Skill.AddToCollection(new() { m_uID = 5, m_uNameStringTIDRef = 1 });
        Tables.TalkBox.dicTalkBox.Add(1, new() { m_dicStringTIDRef = { [CharacterConstant.NONE] = 1, [CharacterConstant.SINA] = 0, [CharacterConstant.RAI] = 2 } });

        Assert.Equal("A\nB", TemplateExtension.GetText(1));
        Assert.Equal("", TemplateExtension.GetText(99));
        Assert.Equal("3/5", TemplateExtension.GetTextFormat(2, 3, 5));
        Assert.Equal("15 more of A\nB", TemplateExtension.FindSkillOption(3, 5, 0.15f, GrowthOption.DMG_UP_PER));
        Assert.Equal("A\nB", Tables.TalkBox.FindCharacterString(1, CharacterConstant.SINA));
        Assert.Equal("{0}/{1}", Tables.TalkBox.FindCharacterString(1, CharacterConstant.RAI));
    }

    [Theory]
    [InlineData(4, 0)]
    [InlineData(10, 1)]
    [InlineData(30, 2)]
    [InlineData(400, 3)]
    public void A_friendship_has_the_grade_that_its_days_have_reached(int days, uint grade)
    {
        Fill(Tables.FriendGrade, new() { m_iMaintainDate = 5 }, new() { m_iMaintainDate = 30 },
            new() { m_iMaintainDate = 60 });

        Assert.Equal(grade, Tables.FriendGrade.GetFriendRank(days)?.m_uID ?? 0);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 1)]
    [InlineData(6, 2)]
    [InlineData(9, 0)]
    public void Chat_channels_of_all_languages_are_numbered_in_a_row(int channel, uint band)
    {
        Fill(Tables.Channel, new() { m_iChannelValue = 5, m_iChannelSum = 5 },
            new() { m_iChannelValue = 3, m_iChannelSum = 8 });

        Assert.Equal(band, Tables.Channel.GetChannelInfo(channel)?.m_uID ?? 0);
        Assert.Equal(band == 2 ? channel + 5 : channel, GameSession.GetChannel(channel));
    }

    [Theory]
    [InlineData(59, 0, "c59")]
    [InlineData(60, 0, null)]
    [InlineData(60, 3, "m3")]
    [InlineData(0, 11, null)]
    public void Behind_the_last_level_come_the_master_levels(int level, int master, string? expected)
    {
        var levels = Tables.PCLevel;
        for (var i = 1; i <= 60; i++)
            levels.AddToCollection(new() { m_eLevelType = LevelType.CHARACTER, m_szBadgeResource = $"c{i}" });
        for (var i = 1; i <= 10; i++)
            levels.AddToCollection(new() { m_eLevelType = LevelType.MASTER, m_szBadgeResource = $"m{i}" });

        Assert.Equal(expected, levels.GetPCLevelInfo(level, master)?.m_szBadgeResource);
    }
}
