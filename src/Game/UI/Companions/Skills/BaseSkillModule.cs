using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;
using Rules.Failures;
using Rules.Model;
using Rules.Tables;
using static Rules.Model.SkillData;

namespace Game.UI.Companions;

/// <summary>Shows the pages of one kind of skill, one at a time.</summary>
public abstract class BaseSkillModule : Component
{
    protected TabType m_skillPanelType;

    /// <summary>Opens a page, with its first skill chosen.</summary>
    public virtual void OnModuleEnable(TabType panelType)
    {
        m_skillPanelType = panelType;
        GameObject.SetActive(true);
        Refresh();
    }

    public void OnModuleDisable() => GameObject.SetActive(false);

    /// <summary>Shows what has changed. The same skill stays chosen.</summary>
    public abstract void Refresh();
}

/// <summary>A page of slots, and beside them what the chosen skill is and will be.</summary>
public abstract class SkillTreeModule<T> : BaseSkillModule where T : class, ISkillEntity
{
    const uint TooLittle = 207070025;

    [Content] protected List<BaseSkillItem> m_listSlotItem = [];
    [Content] protected ExtendedButton m_buttonEnhance;
    [Content] protected LevelUpDiagramModule m_levelDiagModule;
    [Content] DescModule m_descModule;

    BaseSkillItem? m_currentSelected;

    protected T CurrentEntity =>
        m_currentSelected?.Entity as T ?? throw new ClientException.Undefined("No skill selected");

    public override void OnModuleEnable(TabType panelType)
    {
        m_currentSelected = m_listSlotItem[0];
        foreach (var slot in m_listSlotItem)
            slot.AddListener(OnToggleSkillCallback);
        base.OnModuleEnable(panelType);
    }

    public override void Refresh()
    {
        SetSlotItems();
        OnToggleSkillCallback(m_currentSelected!);
    }

    void OnToggleSkillCallback(BaseSkillItem chosen)
    {
        m_currentSelected = chosen;
        foreach (var slot in m_listSlotItem)
            slot.SetChosen(slot == chosen);
        if (chosen.Entity is not T skill)
            return;
        m_descModule.SetInfo(skill);
        ShowSkillDetail(skill);
    }

    protected abstract void SetSlotItems();

    protected abstract void ShowSkillDetail(T skill);

    /// <summary>Whether there is too little money. The player has then been told.</summary>
    protected static bool IsShortOf(MoneyType money, long have, int price)
    {
        if (have >= price)
            return false;
        var name = Tables.Money.GetMoneyName(money);
        MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(TooLittle, name), 2);
        return true;
    }
}

/// <summary>A skill on its page, with an arrow to the one that follows it.</summary>
public abstract class BaseSkillItem : Component
{
    [Content] Image m_cIconImage;
    [Content] Text m_cLevelText, m_cNameText, m_cLevelLimitText;
    [Content] GameObject m_cAlarmImage, m_goLevelLimit, m_goChosen;
    [Content] EffectSpot m_goSkillUpEffect;
    [Content] Image m_arrowStraight;
    [Content] Color m_colorArrowBase, m_colorArrowSelected;

    Action<BaseSkillItem>? m_callback;

    public ISkillEntity? Entity { get; private set; }

    /// <summary>The hero has all that the next step takes.</summary>
    protected abstract bool CanGrow { get; }

    /// <summary>The level that it waits for, if any.</summary>
    protected abstract string? LevelLimit { get; }

    /// <param name="entity">None hides the slot.</param>
    public void SetInfo(ISkillEntity? entity, bool bShowStraightArrow)
    {
        Entity = entity;
        GameObject.SetActive(entity != null);
        if (entity == null)
            return;
        m_arrowStraight.Show(bShowStraightArrow);
        DescModule.SetIcon(m_cIconImage, entity.IconPath, entity.IsOpened);
        m_cNameText.Value = entity.Name;
        m_cLevelText.Value = entity is ActiveSkill { IsTranscended: true }
            ? $"<color=Gold>{entity.Level}/{entity.LevelMax}</color>"
            : $"{entity.Level}/{entity.LevelMax}";
        SetAboutGrowth();
        if (entity.IsUpdated)
            m_goSkillUpEffect.Play();
        entity.IsUpdated = false;
    }

    void SetAboutGrowth()
    {
        m_cAlarmImage.SetActive(CanGrow);
        m_goLevelLimit.SetActive(LevelLimit != null);
        m_cLevelLimitText.Value = LevelLimit ?? "";
    }

    public void SetChosen(bool isChosen)
    {
        m_goChosen.SetActive(isChosen);
        m_arrowStraight.Color = isChosen ? m_colorArrowSelected : m_colorArrowBase;
    }

    public void AddListener(Action<BaseSkillItem> callback) => m_callback = callback;

    public void OnClick() => m_callback?.Invoke(this);
}
