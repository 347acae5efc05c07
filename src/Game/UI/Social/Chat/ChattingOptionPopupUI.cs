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
        SetTab(m_tglPublic, Now.ChattingIsPublic, isOn => Now.ChattingIsPublic = isOn);
        SetTab(m_tglGuild, Now.ChattingIsGuild, isOn => Now.ChattingIsGuild = isOn);
        SetTab(m_tglParty, Now.ChattingIsParty, isOn => Now.ChattingIsParty = isOn);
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
