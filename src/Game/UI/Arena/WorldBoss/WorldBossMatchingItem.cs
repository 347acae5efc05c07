using Engine.Core;
using Engine.UI;
using Game.Model;
using OvrinCommon;

namespace Game.UI.Arena;

/// <summary>A place in the party, while that gathers.</summary>
public sealed class WorldBossMatchingItem : Component
{
    [Content] GameObject m_goKnown, m_LoadingObject;
    [Content] Text m_NickNameText, m_WarPoint;
    [Content] Image m_NationalFlagImage;

    /// <param name="member">None for a free place.</param>
    public void SetInfo(PVPOtherHero? member, bool isLookedFor)
    {
        m_goKnown.SetActive(member != null);
        m_LoadingObject.SetActive(member == null && isLookedFor);
        if (member == null)
            return;
        m_NickNameText.Value = member.HeroNickname;
        m_WarPoint.Value = member.WarPoint.ToString("N0");
        m_NationalFlagImage.Sprite = GameData.GetNationalFlagIcon(member.CountryCode);
    }
}
