using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>The codex: everything that this hero can wear, and what of it the hero has had.</summary>
partial class HeroData
{
    // Laid out when somebody opens the codex.
    Dictionary<(CodexType, GradeType), List<ItemCollectionDataSet>>? m_dicEquipItemCollection;
    readonly Dictionary<(CodexType, GradeType), CollectionRewardDataSet> m_dicCollectionRewardInfo = [];
    readonly Dictionary<uint, ITEM_ESTIMATION_TYPE> m_dicCollectionMyRecommendInfo = [];

    /// <summary>The server has told what the hero has had. It is asked anew when something may have come to that.</summary>
    public bool IsSetCollectionInfo;

    /// <summary>The server has told which rewards for collecting are taken. It is asked anew with the collection.</summary>
    public bool IsSetCollectionRewardInfo;

    /// <summary>The server has told what the player thinks of items.</summary>
    public bool IsSetCollectionMyRecommend;

    Dictionary<(CodexType, GradeType), List<ItemCollectionDataSet>> CodexLines =>
        m_dicEquipItemCollection ??= CreateCollectionBaseData();

    Dictionary<(CodexType, GradeType), List<ItemCollectionDataSet>> CreateCollectionBaseData()
    {
        var lines = new SortedDictionary<(CodexType Kind, GradeType Grade, CodexLineType Line), ItemCollectionDataSet>();
        foreach (var row in VezTemplateManager.ItemEquip.Collection.Values)
            if (row.m_eCharacter == Type && row.m_eCodexLineType != CodexLineType.NONE)
                LineOf(row.m_eCodexType, row.m_eGrade, row.m_eCodexLineType).Add(row);
        foreach (var row in VezTemplateManager.ItemCostume.Collection.Values)
            if (row.m_eCharacter == Type && row.m_eCodexLineType != CodexLineType.NONE)
                LineOf(row.m_eCodexType, row.m_eGrade, row.m_eCodexLineType).Add(row);
        return lines.GroupBy(line => (line.Key.Kind, line.Key.Grade), line => line.Value)
            .ToDictionary(page => page.Key, page => page.ToList());

        ItemCollectionDataSet LineOf(CodexType kind, GradeType grade, CodexLineType line) =>
            lines.TryGetValue((kind, grade, line), out var held) ? held : lines[(kind, grade, line)] = new();
    }

    /// <summary>The lines of a page that players may see.</summary>
    public List<ItemCollectionDataSet> GetCollectionDataList(CodexType eCodex, GradeType eGrade) =>
        [.. AllLines(eCodex, eGrade).Where(line => !line.IsHidden)];

    List<ItemCollectionDataSet> AllLines(CodexType eCodex, GradeType eGrade) =>
        CodexLines.GetValueOrDefault((eCodex, eGrade)) ?? [];

    /// <summary>How many entries a page has.</summary>
    public int GetTotalCollectionCount(CodexType eCodex, GradeType eGrade) =>
        AllLines(eCodex, eGrade).Sum(line => line.DataList.Count);

    public ItemCollectionDataSet.ItemCollectionData? GetCollectionData(ItemCostumeInfo costumeInfo) =>
        GetCollectionDataList(costumeInfo.m_eCodexType, costumeInfo.m_eGrade)
            .SelectMany(line => line.DataList).FirstOrDefault(entry => entry.ItemID == costumeInfo.m_uID);

    /// <summary>What the hero has had of a page. The server's lines stand in the order of ours.</summary>
    public void SetCollectionInfo(CodexListInfo info)
    {
        var lines = AllLines((CodexType)info.CodexType, (GradeType)info.Grade);
        if (lines.Count != info.CodexInfo.Count)
        {
            VezLogManager.Error("서버와 클라이언트의 도감 라인 갯수가 다릅니다!!! 서버라인 :{0},클라라인 :{1}", info.CodexInfo.Count, lines.Count);
            return;
        }
        foreach (var (line, told) in lines.Zip(info.CodexInfo))
        {
            line.IsHidden = told.EShow == CODEX_LINE_SHOW.Hide;
            foreach (var entry in line.DataList)
                entry.IsGet = told.CodexLineArray.Contains((int)entry.ItemID);
        }
    }

    /// <summary>What the hero has now had for the first time.</summary>
    public void AddCollectionInfo(AddCodexInfo? info)
    {
        if (info == null)
            return;
        var kind = (CodexType)info.CodexType;
        var grade = (GradeType)info.Grade;
        foreach (var line in AllLines(kind, grade))
            foreach (var item in info.AddItemList)
                line.AddCollection(item.ItemId);
        GetCollectionRewardDataSet(kind, grade).AddCollectionCount(info.AddItemList.Count);
    }

    // ---- Rewards

    public CollectionRewardDataSet GetCollectionRewardDataSet(CodexType eCodex, GradeType eGrade)
    {
        if (m_dicCollectionRewardInfo.Count == 0)
            foreach (var row in VezTemplateManager.CodexReward.Collection.Values)
                PageOf(row.m_eCodexType, row.m_eGradeType).AddRewardData(row);
        return PageOf(eCodex, eGrade);

        CollectionRewardDataSet PageOf(CodexType kind, GradeType grade) =>
            m_dicCollectionRewardInfo.TryGetValue((kind, grade), out var held)
                ? held
                : m_dicCollectionRewardInfo[(kind, grade)] = new();
    }

    /// <summary>A reward was taken.</summary>
    public void SetCollectionRewardComplateOrder(CodexType eCodex, GradeType eGrade, int order) =>
        GetCollectionRewardDataSet(eCodex, eGrade).SetComplateOrder(order);

    public void SetCollectionRewardInfo(OvrinCommon.CodexRewardInfo info)
    {
        var page = GetCollectionRewardDataSet((CodexType)info.CodexType, (GradeType)info.Grade);
        page.SetCollectionCount(info.CollectCount);
        page.SetComplateOrder(info.RewardOrder);
    }

    // ---- What the player thinks an item is good for

    public void SetCollectionMyRecommendInfo(MyEstimation record) =>
        SetCollectionMyRecommendInfo((uint)record.ItemId, record.EstimationInfo);

    public void SetCollectionMyRecommendInfo(uint itemID, ITEM_ESTIMATION_TYPE eType) =>
        m_dicCollectionMyRecommendInfo[itemID] = eType;

    public ITEM_ESTIMATION_TYPE GetMyRecommendInfo(uint itemID) =>
        m_dicCollectionMyRecommendInfo.GetValueOrDefault(itemID, ITEM_ESTIMATION_TYPE.NotEstimation);
}
