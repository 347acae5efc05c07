using Engine.Core;
using Engine.UI;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>One of two accounts that the player chooses from.</summary>
[Record]
public sealed class AccountInfo
{
    const uint Other = 203060019, Own = 203060020;

    public Text m_txtLoadAccountTitle, m_txtLevel, m_txtHeroNickName, m_txtGold, m_txtCash;
    public ExtendedButton m_btnSelect;

    /// <summary>Seen on the one that is chosen.</summary>
    public GameObject SelectObject;

    /// <param name="bSelect">It is the one that is played now; that stays chosen unless the player says otherwise.</param>
    public void SetText(int lv, string nickname, int gold, int cash, bool bSelect)
    {
        m_txtLoadAccountTitle.Value = TemplateExtension.GetText(bSelect ? Own : Other);
        (m_txtLevel.Value, m_txtGold.Value, m_txtCash.Value) = ($"Lv.{lv}", $"{gold}", $"{cash}");
        (m_txtHeroNickName.ReadsMarks, m_txtHeroNickName.Value) = (false, nickname);
        Toggle(bSelect);
    }

    public void Toggle(bool bSelect) => SelectObject.SetActive(bSelect);
}
