using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The codex: a page for each kind and grade, with what the hero has had of it and the rewards for that.</summary>
public sealed class ItemCollectionPopupUI : UIPopup
{
    enum Side { Gear, Costumes }

    const uint PageOfPlainGear = 216000008;

    [Content] TabRow m_cMainCategoryToggleParent, m_cCodexCategoryToggleParent, m_cGradeCategoryToggleParent;
    [Content] ItemCollectionScrollModule m_cScroll = new();
    [Content] Text m_gradeText, m_txtAmount;
    [Content] GameObject m_btnRewards, m_goRewardNew;

    CodexType m_eCodexType;
    GradeType m_eGradeType;

    CollectionRewardDataSet Track => MyHero.GetCollectionRewardDataSet(m_eCodexType, m_eGradeType);

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyItemCollection;

    /// <summary>Whether there is a page for such things. All but plain gear counts from the fourth grade on.</summary>
    static bool HasPage(CodexType kind, GradeType grade) =>
        grade >= (kind == CodexType.NORMAL ? GradeType.GRADE_NORMAL : GradeType.GRADE_HERO);

    [ContentRule]
    static void EachEntryHasAPage(CodexTemplate table, ContentReport report)
    {
        foreach (var row in table.Collection.Values)
            if (!HasPage(row.m_eCodexType, row.m_eGradeType))
                report.Add(row, $"the collection has no page of {row.m_eCodexType} gear for {row.m_eGradeType}");
    }

    static bool HasReward(CodexType kind, GradeType grade) =>
        HasPage(kind, grade) && MyHero.GetCollectionRewardDataSet(kind, grade).IsComplateCollection();

    static bool HasReward(CodexType kind) => Enum.GetValues<GradeType>().Any(grade => HasReward(kind, grade));

    static bool HasReward(Side side) => side == Side.Costumes
        ? HasReward(CodexType.COSTUME)
        : HasReward(CodexType.NORMAL) || HasReward(CodexType.SET) || HasReward(CodexType.UNIQUE);

    protected override void OnCreate()
    {
        m_cMainCategoryToggleParent.Listen<Side>(OnMainToggleTab);
        m_cCodexCategoryToggleParent.Listen<CodexType>(OnCodexToggleTab);
        m_cGradeCategoryToggleParent.Listen<GradeType>(OnGradeToggleTab);
    }

    void OnMainToggleTab(Side side) => TurnTo(side == Side.Gear ? CodexType.NORMAL : CodexType.COSTUME);

    void OnCodexToggleTab(CodexType kind) => TurnTo(kind);

    void OnGradeToggleTab(GradeType grade) => TurnTo(m_eCodexType, grade);

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Texts.Collection);
        GameObject.SetActive(true);
        m_cScroll.OnEnter();
        TurnTo(CodexType.NORMAL);
        if (MyHero.IsSetCollectionRewardInfo)
            OnResGetCodexRewardInfo();
        else
            Web?.ReqGetCodexRewardInfo();
    }

    protected override void OnHidePopup() => m_cScroll.OnDispose();

    public override void OnResGetCodexRewardInfo()
    {
        if (!MyHero.IsSetCollectionMyRecommend)
            Web?.ReqGetMyItemEstimationInfo();
        if (!MyHero.IsSetCollectionInfo)
            Web?.ReqGetCodexList();
    }

    void TurnTo(CodexType kind, GradeType grade = GradeType.GRADE_ANCIENT)
    {
        m_eCodexType = kind;
        m_eGradeType = grade;
        m_cScroll.Rewind();
        OnRefreshLobbyHeroInfo();
    }

    public override void OnRefreshLobbyHeroInfo()
    {
        var isCostume = m_eCodexType == CodexType.COSTUME;
        m_cMainCategoryToggleParent.Show(isCostume ? Side.Costumes : Side.Gear);
        m_cMainCategoryToggleParent.Badge<Side>(HasReward);
        m_cCodexCategoryToggleParent.GameObject.SetActive(!isCostume);
        m_cCodexCategoryToggleParent.Show(isCostume ? CodexType.NORMAL : m_eCodexType);
        m_cCodexCategoryToggleParent.Badge<CodexType>(HasReward);
        m_cGradeCategoryToggleParent.Offer<GradeType>(grade => HasPage(m_eCodexType, grade));
        m_cGradeCategoryToggleParent.Show(m_eGradeType);
        m_cGradeCategoryToggleParent.Badge<GradeType>(grade => HasReward(m_eCodexType, grade));
        m_cScroll.SetScrollDataList(MyHero.GetCollectionDataList(m_eCodexType, m_eGradeType));
        m_gradeText.SetTextFormat(PageOfPlainGear + (uint)(m_eCodexType - CodexType.NORMAL), CommonUtil.GetGradeText(m_eGradeType));
        m_txtAmount.Value = $"{Track.CollectCount}/{MyHero.GetTotalCollectionCount(m_eCodexType, m_eGradeType)}";
        m_goRewardNew.SetActive(Track.IsComplateCollection());
        m_btnRewards.SetActive(!Track.IsComplateCollection());
    }

    /// <summary>Takes the next reward; if there is none to take, shows them all.</summary>
    public void OnClickCollectionReward()
    {
        if (Track.GetComplateRewardData() is { } next)
            Web?.ReqGetCodexReward(next);
        else
            CollectionRewardPopup.Open(Track);
    }

    public override void OnSelectItemPreview(SelectItemData selectData) =>
        CollectionDetailPopupUI.Open(m_eCodexType == CodexType.COSTUME, selectData.ID);
}
