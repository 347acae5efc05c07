using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// Shows a <see cref="Claim"/>: how far it is, what it gives, and the button that takes that. It is a row of a
/// <see cref="ClaimList{T}"/> or stands alone; the cells Claim/Row and Claim/Card are its two looks.
/// </summary>
public abstract class ClaimItem : BaseScrollItem
{
    [Content] Image? m_imageIcon;
    [Content] Text m_textTitle, m_textDescription;
    [Content] protected Slider m_slider;
    [Content] Text m_textSliderProgress;
    [Content] RewardItem m_rewardItem;
    [Content] GameObject m_goInProgress, m_goComplete;
    [Content] Text m_txtInProgress;
    [Content] ExtendedButton m_btReceive;

    /// <summary>Seen while the reward can be taken.</summary>
    [Content] GameObject? m_goReady;

    public Claim Shown { get; private set; }

    public void OnClickReceive()
    {
        if (Shown.State == MissionData.State.RewardAcceptable)
            Take();
    }

    /// <summary>Asks the server for the reward. Nothing changes before its reply.</summary>
    protected abstract void Take();

    protected void Show(Claim claim)
    {
        Shown = claim;
        var count = claim.IsTaken ? claim.Goal : claim.Count;
        if (m_imageIcon)
            CommonUtil.SetIcon(claim.Icon, m_imageIcon);
        m_textTitle.Value = claim.Title;
        m_textDescription.Value = claim.Text;
        SetProgressBar(count, claim.Goal);
        m_rewardItem.SetInfo(claim.Reward, true);
        m_rewardItem.SetSelect(claim.IsTaken);
        m_txtInProgress.SetText(count < 1 ? Texts.ToDo : Texts.UnderWay);
        m_goInProgress.SetActive(claim.State == MissionData.State.InProgress);
        m_btReceive.SetActive(claim.State == MissionData.State.RewardAcceptable);
        m_goReady.Show(claim.State == MissionData.State.RewardAcceptable);
        m_goComplete.SetActive(claim.IsTaken);
    }

    void SetProgressBar(int current, int max)
    {
        current = Math.Min(current, max);
        m_slider.Value = max > 0 ? (float)current / max : 1;
        m_textSliderProgress.Value = $"{current}/{max}";
    }
}
