using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

partial class HeroSelectPopupUI
{
    /// <summary>One of the heroes to choose from: with its name and level, if the account has it.</summary>
    public sealed class CharacterButtonViewer : GenericUIModule
    {
        [Content] CharacterConstant type;
        [Content] Toggle characterToggle;
        [Content] GameObject goInUse, goNew;
        [Content] Text m_txtNickName;

        protected override void ConnectEventListener() => characterToggle.Changed.Add(OnClickCharacterButton);

        void OnClickCharacterButton(bool isOn)
        {
            if (isOn)
                OnActionCall(nameof(OnClickChracter), (uint)type);
        }

        /// <summary>Its toggle is on for the one that is played.</summary>
        public override void OnRefresh()
        {
            var hero = VezDataManager.User.GetHero(type);
            var isPlayed = MyHero.Type == type;
            m_txtNickName.Value = hero != null ? $"{CommonUtil.LevelText(hero.level)} {hero.Nickname}" : "";
            goNew.SetActive(hero == null);
            goInUse.SetActive(isPlayed);
            characterToggle.IsOn = isPlayed;
        }
    }
}
