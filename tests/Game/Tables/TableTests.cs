using System.Numerics;
using Rules.Failures;
using Rules.Tables;

namespace Game.Tests;

public sealed class TableTests : IDisposable
{
    readonly TableFolder files = new();

    public void Dispose() => files.Dispose();

    static T Load<T>() where T : BaseTemplate, new()
    {
        var table = new T();
        table.Load();
        return table;
    }

    [Fact]
    public void Rows_are_read_as_their_columns_stand()
    {
        files.Write("ChannelTemplate", 1, "en", 1.5f, 10, 10, 500, -1, "ko", 0f, 5, 15, 500);

        var rows = Load<ChannelTemplate>().Collection;

        Assert.Equal([1u, uint.MaxValue], rows.Keys);
        Assert.Equal(("en", 1.5f, 10), (rows[1].m_szLanguageCode, rows[1].m_fValue, rows[1].m_iChannelValue));
    }

    [Fact]
    public void A_row_may_hold_lists_maps_and_numbers_in_another_form()
    {
        files.Write("TalkBoxTemplate", 7, 8, 2, 1.5f, 100, 101, 102, 103, 104, 105, 106);
        files.Write("SpecialProductTemplate", 1, 2, "HERO", true, "TERMS", "DAILY", 3, 0, "MONEY", 6, 100, "MATERIAL", 11, 5);
        files.Write("PCNormalAttackTemplate",
            1, "A", "attack1", 0, "SECTOR", 1f, 2f, 3f, 90, 1.1f, 0.5f, 1f,
            2, "A", "attack2", 0, "SECTOR", 1f, 2f, 3f, 90, 1.2f, 0.5f, 1f,
            3, "B", "attack1", 9, "NONE", 1f, 2f, 3f, 0, 1.3f, 0.5f, 1f);

        var bubble = Load<TalkBoxTemplate>().FindContext(7)!;
        Assert.Equal((ETalkboxType.ShoutCharacter, 102u, 106u),
            (bubble.m_eTalkboxType, bubble.m_dicStringTIDRef[CharacterConstant.SINA],
                bubble.m_dicStringTIDRef[CharacterConstant.WISE]));
        var special = Load<SpecialProductTemplate>().Collection[1];
        Assert.Equal([6u, 11u], special.m_uPurchaseID);
        Assert.Equal([100, 5], special.m_iPurchaseValue);
        var attacks = Load<PCNormalAttackTemplate>();
        Assert.Equal([1.1f, 1.2f], attacks.GetPcNatkContext("A")!.Select(step => step.fDamageRate));
        Assert.Equal((90f, 9u), (attacks.GetPcNatkContext("A")![0].fHitAngle, attacks.GetPcNatkContext("B")![0].uiNatkMissile));
    }

    [Fact]
    public void A_command_may_take_several_values_of_one_type()
    {
        files.Write("CommandTemplate", "addItem", 1, "adds an item", "{1},{6},{1}", "{item},{why},{amount}");

        var command = Load<CommandTemplate>().dicCommand["addItem"];

        Assert.Equal(("additem", "CommandAddItem"), (command.commandKey, command.className));
        Assert.Equal(new() { ["Int32"] = "item, amount", ["String"] = "why" }, command.paramInfo);
    }

    [Fact]
    public void Motion_files_are_grouped_by_sheet_and_animation_and_heroes_come_first()
    {
        files.Write("PCAnimEventTemplate",
            "A", 1, "run", 2, "STEP", "", "", 15f, 0f,
            "A", 0, "run", 0, "STEP", "", "", 30f, 0f,
            "A", 0, "hit", 1, "HIT", "", "", 3f, 6f);
        files.Write("MobAnimEventTemplate", "A", 1, "other", 1, "STEP", "", "", 0f, 0f, "B", 1, "run", 1, "STEP", "", "", 0f, 0f);

        var events = Load<EventAniTemplate>();

        Assert.Equal(["run", "hit"], events.GetEventAniContext("A")!.Select(animation => animation.arrAniName[0]));
        Assert.Equal([0.5f, 1f], events.GetEventAniContext("A")![0].arrDelayTime);
        Assert.NotNull(events.GetEventAniContext("B"));
    }

    [Fact]
    public void A_file_that_is_missing_empty_or_cut_says_so()
    {
        Assert.Throws<TemplateException.BinFileNotFound>(Load<QuestTemplate>);
        files.Write("QuestTemplate", Array.Empty<byte>());
        Assert.Throws<TemplateException.BinFileIsEmpty>(Load<QuestTemplate>);

        files.Write("GuildLevelTemplate", 1, 1, 100, 20, 2, 2);
        var levels = new GuildLevelTemplate();
        Assert.Throws<EndOfStreamException>(levels.Load);
        Assert.Equal([1u], levels.Collection.Keys);

        files.Write("GuildLevelTemplate", 1, 1, 100, 20, 1, 2, 200, 30);
        Assert.Throws<TemplateException.MultipleIDFound>(Load<GuildLevelTemplate>);
    }

    [Theory]
    [InlineData("1,2", 1, 2, 0, 0)]
    [InlineData("1", 0, 0, 0, 0)]
    [InlineData("1.5,x,3,4,5", 1.5f, 0, 3, 4)]
    public void Vectors_are_numbers_between_commas(string text, float x, float y, float z, float w) =>
        Assert.Equal(new Vector4(x, y, z, w), BaseTemplate.ConvertStringToVector(text));

    [Fact]
    public void Every_id_in_a_table_tells_what_it_names()
    {
        Tables.CreateTemplate();
        for (var type = eTemplateType.eActiveOption; type < eTemplateType.eMax; type++)
            foreach (var column in Column.Of(Tables.GetTemplate(type)!.RowType))
                Reference.Of(column); // throws if it doesn't

        Reference? Of(Type row, string column) => Reference.Of(Column.Of(row).Single(c => c.Name == column));
        Assert.Equal(new(eTemplateType.eString), Of(typeof(QuestInfo), "m_uNameStringTIDRef"));
        Assert.Equal(new(eTemplateType.eZarn), Of(typeof(ZarnInfo), "m_uOpenZarnTIDRef"));
        Assert.Equal(new(eTemplateType.eZarnMonster, IsGroup: true), Of(typeof(ZarnSpawnInfo), "m_uBossSubZarnMonsterTGIDRef2"));
        Assert.Null(Of(typeof(QuestInfo), "m_uRewardTIDRef"));
    }
}
