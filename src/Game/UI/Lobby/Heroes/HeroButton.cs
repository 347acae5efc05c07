using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;

namespace Game.UI.Lobby;

/// <summary>One of the heroes to choose from: with its name and level, if the account has it.</summary>
public sealed class HeroButton : Component
{
    [Content] public CharacterConstant type;
    [Content] Toggle characterToggle;
    [Content] GameObject goInUse;
    [Content] Text m_txtNickName;

    protected override void OnCreate() => characterToggle.Group = GetAbove<ToggleGroup>();

    /// <summary>Shows the hero anew; its toggle is on for the one that is played.</summary>
    public void Refresh()
    {
        var isActive = VezDataManager.Hero.Type == type;
        m_txtNickName.ReadsMarks = false;
        m_txtNickName.Value = VezDataManager.User.GetHero(type) is { } hero ? $"Lv.{hero.level} {hero.Nickname}" : "";
        goInUse.SetActive(isActive);
        characterToggle.IsOn = isActive;
    }
}
