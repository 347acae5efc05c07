using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>How long the hero has been played today, and the gifts for it. One click takes all that are due.</summary>
public sealed class AccessRewardPopupUI : ClaimPopup
{
    const uint Later = 251020007, Receive = 251020008;

    [Content] Text m_txtAccessTime;
    [Content] ExtendedButton m_btnReward;
    [Content] List<AccessRewardModule> m_arrRewardModule = [];

    int shownMinutes;

    static int Minutes => (int)MyHero.AccessTimeAccumulatedSec / 60;

    protected override uint Title => 221000001;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyAccessRewardPopupUI;

    protected override void OnFrame()
    {
        if (Minutes != shownMinutes)
            Redraw();
    }

    protected override void Draw()
    {
        shownMinutes = Minutes;
        var minutes = Math.Min(shownMinutes, AccessTimeRewardData.MostMinutes);
        var gifts = MyHero.accessTimeRewardDic.Values;
        m_txtAccessTime.Value = $"{minutes / 60:d2}:{minutes % 60:d2}";
        var before = 0;
        foreach (var (i, slot) in m_arrRewardModule.Index())
        {
            var gift = gifts.ElementAtOrDefault(i);
            slot.Setinfo(gift, before, minutes);
            before = gift?.accessTimeContext.m_iTime ?? 0;
        }
        var isDue = MyHero.IsGetAccessReward();
        var whyNot = MyHero.IsExistReward() ? Later : Texts.Received;
        m_btnReward.interactable = isDue;
        m_btnReward.SetText(isDue ? Receive : whyNot);
    }

    public void OnClickReward() => Web?.ReqAccessTimeGetReward(Minutes);

    public override void OnResAccessTimeGetReward() => Redraw();

    public override void OnResetAccessReward() => Redraw();
}
