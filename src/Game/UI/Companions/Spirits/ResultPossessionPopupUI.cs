using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

public enum PossessionResultType { None = 0, Promotion = 1, Summon = 2, Awake = 3 }

/// <summary>What has come of calling, promoting or awakening a spirit. The event that follows its opening fills it.</summary>
public sealed class ResultPossessionPopupUI : UIPopup
{
    [Content] ResultPossessionModule m_result;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPossessionResultPopupUI;

    protected override void OnShowPopup(object? obj) =>
        Tutorials.CheckStartTutorial(19050, TutoTermsType.BUTTON_CLICK, "Btn_Compose");

    protected override void OnHidePopup()
    {
        Screens.HidePopupUI(PopupUIType.LobbyPossessionSubPopupUI);
        Tutorials.CheckEndTutorial(19050, TutoTermsType.BUTTON_CLICK, true);
    }

    void Fill(Possession record, PossessionResultType type) =>
        m_result.SetInfo(MyHero.GetPossession((uint)record.iPCId), type);

    public override void OnResultPossessionSummon(Possession data) => Fill(data, PossessionResultType.Summon);

    public override void OnResultPossessionPromotion(Possession data) => Fill(data, PossessionResultType.Promotion);

    public override void OnResultPossessionAwake(Possession data) => Fill(data, PossessionResultType.Awake);
}

/// <summary>The card of a spirit that was called, promoted or awakened.</summary>
public sealed class ResultPossessionModule : Component
{
    const uint HasCome = 222000011, Promoted = 222000016, IsAwake = 222000020, StillAsleep = 222000021;

    [Content] Text m_txtTitle;
    [Content] Portrait m_portrait;
    [Content] List<ChangeLine> m_lines = [];
    [Content] GameObject m_objFailedPanel;
    [Content] EffectSpot m_objSuccessEffect, m_objFailedEffect;

    public void SetInfo(PossessionData? spirit, PossessionResultType type)
    {
        if (spirit == null)
            return;
        var row = spirit.PossessionInfo;
        var hasFailed = type == PossessionResultType.Awake && spirit.AwakeStep == Now.PossessionPrevAwakeStep;
        m_portrait.SetInfo(spirit);
        m_txtTitle.SetTextFormat(type switch
        {
            PossessionResultType.Summon => HasCome,
            PossessionResultType.Promotion => Promoted,
            _ => hasFailed ? StillAsleep : IsAwake,
        }, TemplateExtension.GetText(row.m_uNameStringTIDRef));
        m_objFailedPanel.SetActive(hasFailed);
        m_objSuccessEffect.Keep(!hasFailed);
        m_objFailedEffect.Keep(hasFailed);
        if (hasFailed)
            ChangeLine.Fill(m_lines);
        else if (type == PossessionResultType.Awake)
            ShowAwakening(spirit, row);
        else if (type == PossessionResultType.Promotion)
            PossessionSetting.ShowPromotion(m_lines, PossessionSetting.GetRow(spirit, -1), row);
        else
            PossessionSetting.ShowPromotion(m_lines, null, row);
    }

    void ShowAwakening(PossessionData spirit, PossessionInfo row)
    {
        var before = spirit.AwakeStep < 2
            ? null
            : Tables.PossessionAwake.GetPossessionAwakeInfo(row.m_uPossessionAwakeTIDRef, spirit.AwakeStep - 1);
        PossessionSetting.ShowAwakening(m_lines, row, before, spirit.AwakeInfo!);
        Bus?.OnPossessionAwakeSetTexture(spirit, false);
    }
}
