using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Movies;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>
/// A new player chooses the first hero. Each comes in with its partner and shows what it can do; the pair turns round to
/// bring the partner to the front.
/// </summary>
public sealed class IntroPopupUI : UIPopup
{
    /// <summary>One of a pair: its place, and how that stands when it has come.</summary>
    readonly record struct Member(Transform Place, Vector3 Position, float Yaw);

    sealed record Pair(Transform Root, Member Hero, Member Partner);

    const uint Meet = 202010009;
    const float FarAway = 20, FacingUs = 180, ToastSeconds = 3;
    const int HeroToPartner = CharacterConstant.TOOTH - CharacterConstant.RESIAK;

    static readonly (CharacterConstant Hero, string Name)[] heroes =
        [(CharacterConstant.RESIAK, "Resiak"), (CharacterConstant.SINA, "Sina"), (CharacterConstant.RAI, "Rai")];

    [Content] IntroCharacterInfo m_cCharacterInfo;

    /// <summary>One for each <see cref="IntroLevel"/>.</summary>
    [Content] List<GameObject> m_lIntroPanel = [];

    /// <summary>Shows in a fight who is introduced.</summary>
    [Content] MoviePlayer m_cMediaPlayer;

    /// <summary>Names the one whom the next turn shows.</summary>
    [Content] Text m_txtTurn;

    /// <summary>Seconds.</summary>
    [Content] float m_CharacterMoveSpeed = 0.5f, m_CharacterRotateSpeed = 0.5f;

    [Content] Ease m_MoveCurve = Ease.Out;

    /// <summary>They stand in the world behind this.</summary>
    readonly Dictionary<CharacterConstant, Pair> m_IntroCharaterList = [];

    IntroLevel m_eIntroLevel;
    CharacterConstant m_eSelectCharacter, m_eCamAnimationCharacter;

    public override PopupUIType GetPopupUIType() => PopupUIType.Intro;

    protected override void OnShowPopup(object? obj)
    {
        foreach (var (hero, name) in heroes)
            if (GameObject.Find("Dum_" + name) is { Transform: { ChildCount: >= 2 } root })
            {
                var partner = hero + HeroToPartner;
                m_IntroCharaterList[hero] = new(root, Stand(hero, root.GetChild(0)), Stand(partner, root.GetChild(1)));
                root.GameObject.SetActive(false);
            }
        ChangePanel(IntroLevel.CharacterInfo);
    }

    static Member Stand(CharacterConstant who, Transform place)
    {
        if (Tables.PC.GetPCInfo((uint)who) is { } row
            && VezAssetBundleManager.Instantiate("Player/" + row.m_szModelFile, place) is { } model)
        {
            var one = model.Add<LobbyPlayerLifeObject>();
            one.SetInfo(0, row.m_uID, 0, true);
            one.LoadAnimationClips();
        }
        else
        {
            VezLogManager.Error("{0} has no model", who);
        }
        return new(place, place.LocalPosition, place.LocalYaw);
    }

    // ---- From step to step

    public void OnClickNextPanel()
    {
        if (m_eIntroLevel + 1 < IntroLevel.Max)
            ChangePanel(m_eIntroLevel + 1);
    }

    public void OnClickPrevPanel()
    {
        if (m_eIntroLevel > 0)
            ChangePanel(m_eIntroLevel - 1);
    }

    public override void OnNextPanel() => OnClickNextPanel();

    public override void OnPreSelectCharacter()
    {
        OnClickNextPanel();
        m_cCharacterInfo.ShowSelectCharacter(m_eSelectCharacter);
    }

    void ChangePanel(IntroLevel level)
    {
        m_eIntroLevel = level;
        for (var i = 0; i < m_lIntroPanel.Count; i++)
            m_lIntroPanel[i].SetActive(i == (int)level);
        if (level != IntroLevel.CharacterInfo)
            return;
        ChoiceResiak(true);
        VezSoundManager.Instance.PlayBGM("selectbgm");
    }

    // ---- Choosing

    public void ChoiceResiak(bool isOn) => Choose(CharacterConstant.RESIAK, isOn);

    public void ChoiceSina(bool isOn) => Choose(CharacterConstant.SINA, isOn);

    public void ChoiceRai(bool isOn) => Choose(CharacterConstant.RAI, isOn);

    void Choose(CharacterConstant hero, bool isOn)
    {
        if (!isOn)
            return;
        VezLogManager.Debug("Choice Character : {0}", hero);
        m_eSelectCharacter = hero;
        foreach (var (one, pair) in m_IntroCharaterList)
            pair.Root.GameObject.SetActive(one == hero);
        Introduce(hero);
        m_cMediaPlayer.File = "Skill_" + Tables.PC.GetPCInfo((uint)hero)?.m_szModelFile; // partners have none
        m_cMediaPlayer.Play();
        if (!m_IntroCharaterList.TryGetValue(hero, out var chosen))
            return;
        Turn(chosen.Root, FacingUs, FacingUs, 0);
        ComeIn(chosen.Hero, FarAway);
        ComeIn(chosen.Partner, -FarAway);
    }

    /// <summary>The pair turns round, so that the other one is seen.</summary>
    public void OnClickFollowerChange()
    {
        if (!m_IntroCharaterList.TryGetValue(m_eSelectCharacter, out var pair)
            || pair.Root.Get<TweenRotation>() is { IsPlaying: true })
            return;
        var toPartner = m_eCamAnimationCharacter != m_eSelectCharacter;
        var from = toPartner ? FacingUs : 0;
        Turn(pair.Root, from, from - 180, m_CharacterRotateSpeed);
        foreach (var one in (Member[])[pair.Hero, pair.Partner]) // they change places, and go on looking at us
            Turn(one.Place, one.Yaw + 180 - from, one.Yaw + 360 - from, m_CharacterRotateSpeed);
        Introduce(m_eCamAnimationCharacter);
        ShowOff(toPartner ? pair.Partner : pair.Hero);
    }

    void Introduce(CharacterConstant who)
    {
        m_cCharacterInfo.ShowSelectCharacter(who);
        m_eCamAnimationCharacter = who == m_eSelectCharacter ? who + HeroToPartner : m_eSelectCharacter;
        var next = TemplateExtension.GetCharacterName(m_eCamAnimationCharacter);
        m_txtTurn.Value = TemplateExtension.GetTextFormat(Meet, next);
        VezSoundManager.Instance.PlayUISound("changeselect");
        VezSoundManager.Instance.PlayUISound(who.ToString().ToLowerInvariant() + "select");
    }

    /// <summary>From one side to its place, looking where it goes until it is there.</summary>
    void ComeIn(Member one, float from)
    {
        ObjectTweenPosition.Begin(
            one.Place.GameObject, new(from, 0, 0), one.Position, m_CharacterMoveSpeed, delay: 0, m_MoveCurve);
        Turn(one.Place, from > 0 ? -90 : 90, one.Yaw, m_CharacterMoveSpeed);
        ShowOff(one);
    }

    static void ShowOff(Member one)
    {
        if (one.Place.GetBelow<LobbyPlayerLifeObject>() is { } model)
            model.GoToState(eLobbyPlayerFsm.Tag, null);
    }

    static void Turn(Transform what, float from, float to, float seconds)
    {
        var turn = what.GameObject.GetOrAdd<TweenRotation>();
        turn.From = new(0, from, 0);
        turn.To = new(0, to, 0);
        turn.Duration = seconds;
        turn.Restart();
    }

    // ---- What the server says

    public override void DuplicatedNickname() => m_cCharacterInfo.AskForAnotherName();

    public override void OnShowToast(string szToastText) => MessagePopupExtension.SystemDlg(szToastText, ToastSeconds);
}
