using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Shop;

/// <summary>The notice of the shop's terms that buyers in Korea have a right to.</summary>
public sealed class PolicyModule : MonoUIModule
{
    [Content] Text m_PreViewPolicyText;
    [Content] ExtendedButton m_PolicyDetailButton;

    public override void OnEnter()
    {
        base.OnEnter();
        var isDue = LocalizeSetting.CurrentLanguage == SystemLanguage.Korean;
        m_PreViewPolicyText.Show(isDue);
        m_PolicyDetailButton.SetActive(isDue);
    }

    public void OnPolicyButton() => Bus?.ShowHighPopupUI(PopupUIType.ShopPolicyPopupUI, null);
}
