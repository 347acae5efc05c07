using OvrinCommon;
using Rules.Tables;
using Server.Web;
using Page = OvrinCommon.CodexRewardInfo;

namespace Server.Deeds;

/// <summary>
/// The gear and the costumes that a hero has ever had. How many those are stands in the hero's record, page by page.
/// </summary>
sealed class CodexBook
{
    /// <summary>The rows of all that the hero has ever had.</summary>
    public HashSet<uint> Had = [];

    /// <summary>
    /// What the client has yet to hear of. Whoever tells it a whole page takes that page out of here.
    /// </summary>
    public List<AddCodexInfo> Untold = [];

    /// <summary>Enters a new piece, or one that has become another.</summary>
    public static void Enter(Call call, Item item)
    {
        var row = Tables.ItemEquip.Collection.GetValueOrDefault((uint)item.ItemId);
        if (row is { m_eCodexLineType: not CodexLineType.NONE })
            Enter(call, row.m_uID, row.m_eCharacter, row.m_eCodexType, row.m_eGrade);
    }

    /// <inheritdoc cref="Enter(Call, Item)"/>
    public static void Enter(Call call, Costume costume)
    {
        var row = Tables.ItemCostume.Collection.GetValueOrDefault((uint)costume.CostumeId);
        if (row is { m_eCodexLineType: not CodexLineType.NONE })
            Enter(call, row.m_uID, row.m_eCharacter, row.m_eCodexType, row.m_eGrade);
    }

    /// <summary>How much of a page the hero has had, and which of its rewards.</summary>
    public static Page PageOf(Call call, CodexType kind, GradeType grade)
    {
        var pages = call.Hero.Notify.CodexRewardInfoList;
        if (pages.FirstOrDefault(held => held.CodexType == (int)kind && held.Grade == (int)grade) is not { } page)
            pages.Add(page = new() { CodexType = (int)kind, Grade = (int)grade });
        return page;
    }

    static void Enter(Call call, uint id, CharacterConstant wearer, CodexType kind, GradeType grade)
    {
        if (!call.Counts || wearer != (CharacterConstant)call.Hero.HeroId)
            return;
        var book = call.State<CodexBook>();
        if (!book.Had.Add(id))
            return;
        var added = book.Untold.Find(news => news.CodexType == (int)kind && news.Grade == (int)grade)
            ?? new() { CodexType = (int)kind, Grade = (int)grade };
        book.Untold.Remove(added);
        book.Untold.Insert(0, added); // a reply with room for one page tells the first
        added.CollectCount = ++PageOf(call, kind, grade).CollectCount;
        added.AddItemList.Add(new CodexItem { CodexType = (int)kind, ItemId = (int)id });
    }

    [At(Moment.NewHero)]
    static void EnterFirstGear(Call call)
    {
        foreach (var item in call.Hero.ItemInventory.Values)
            Enter(call, item);
    }

    [At(Moment.Login)]
    static void ForgetNews(Call call) => call.State<CodexBook>().Untold.Clear();
}
