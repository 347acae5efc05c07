using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.Social;

/// <summary>Whose lines the log keeps.</summary>
public sealed class ChattingOptionPopupUI : UIPopup
{
    [Content] Toggle m_tglPublic, m_tglGuild, m_tglParty;

    public override PopupUIType GetPopupUIType() => PopupUIType.ChattingOptionUI;

    protected override void OnShowPopup(object? obj)
    {
        var session = Now;
        SetTab(m_tglPublic, session.ChattingIsPublic, isOn => session.ChattingIsPublic = isOn);
        SetTab(m_tglGuild, session.ChattingIsGuild, isOn => session.ChattingIsGuild = isOn);
        SetTab(m_tglParty, session.ChattingIsParty, isOn => session.ChattingIsParty = isOn);
    }

    static void SetTab(Toggle toggle, bool isKept, Action<bool> keep)
    {
        toggle.Changed.Clear();
        toggle.IsOn = isKept;
        toggle.Changed.Add(isOn =>
        {
            keep(isOn);
            if (isOn)
                Bus?.OnChatting_Reflash();
        });
    }
}
