using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>A new player chooses the first hero. Each comes walking in with its partner, and turns to let that one be seen.</summary>
public sealed class IntroPopupUI : UIPopup
{
    const uint NameTaken = 202020005;
    const float SecondsToCome = 0.5f, SecondsToTurn = 0.5f;
    const float FarAway = 20;

    public IntroCharacterInfo m_cCharacterInfo;

    /// <summary>Where the heroes stand with their partners, in the world behind this.</summary>
    readonly Dictionary<CharacterConstant, Transform> m_IntroCharaterList = [];

    CharacterConstant m_eSelectCharacter;
    bool m_isPartnerSeen;

    public override PopupUIType GetPopupUIType() => PopupUIType.Intro;

    protected override void OnShowPopup(object? obj)
    {
        foreach (var hero in (ReadOnlySpan<CharacterConstant>)[CharacterConstant.RESIAK, CharacterConstant.SINA, CharacterConstant.RAI])
            if (GameObject.Find("Dum_" + char.ToUpperInvariant(hero.ToString()[0]) + hero.ToString()[1..].ToLowerInvariant()) is { } pair)
                AddPair(hero, pair.Transform);
        VezSoundManager.Instance.PlayBGM("selectbgm");
        Choose(CharacterConstant.RESIAK, true);
    }

    /// <summary>The first place of a pair is the hero's, the second its partner's.</summary>
    void AddPair(CharacterConstant hero, Transform pair)
    {
        m_IntroCharaterList[hero] = pair;
        if (VezTemplateManager.PC.GetPCInfo((uint)hero) is not { } row)
            return;
        Stand(row, pair.GetChild(0));
        if (VezTemplateManager.PC.GetPCInfo(row.m_uChangeTargetID) is { } partner)
            Stand(partner, pair.GetChild(1));
        pair.GameObject.SetActive(false);
    }

    static void Stand(PCInfo row, Transform place)
    {
        if (VezAssetBundleManager.Instantiate("Player/" + row.m_szModelFile, place) is not { } model)
        {
            VezLogManager.Error("{0} has no model", row.m_eCharacterConstant);
            return;
        }
        var one = model.Add<LobbyPlayerLifeObject>();
        one.SetInfo(0, row.m_uID, true);
        one.LoadAnimationClips();
    }

    // ---- Choosing

    public void ChoiceResiak(bool isOn) => Choose(CharacterConstant.RESIAK, isOn);

    public void ChoiceSina(bool isOn) => Choose(CharacterConstant.SINA, isOn);

    public void ChoiceRai(bool isOn) => Choose(CharacterConstant.RAI, isOn);

    void Choose(CharacterConstant hero, bool isOn)
    {
        if (!isOn || m_eSelectCharacter == hero)
            return;
        (m_eSelectCharacter, m_isPartnerSeen) = (hero, false);
        m_cCharacterInfo.ShowSelectCharacter(hero);
        VezSoundManager.Instance.PlayUISound("changeselect");
        foreach (var (one, pair) in m_IntroCharaterList)
            pair.GameObject.SetActive(one == hero);
        if (!m_IntroCharaterList.TryGetValue(hero, out var chosen))
            return;
        if (chosen.TryGet<TweenRotation>(out var turn))
            turn.Stop(0);
        ComeIn(chosen.GetChild(0), FarAway);
        ComeIn(chosen.GetChild(1), -FarAway);
    }

    /// <summary>From one side to its place, where it shows what it can do.</summary>
    static void ComeIn(Transform place, float from)
    {
        if (!place.TryGet<TweenPosition>(out var way))
        {
            var end = place.LocalPosition; // the tween begins at once
            way = place.GameObject.Add<TweenPosition>();
            (way.To, way.From) = (end, new(from, 0, 0));
            (way.Duration, way.Ease) = (SecondsToCome, Ease.Out);
        }
        way.Restart();
        place.GetBelow<LobbyPlayerLifeObject>()?.GoToState(eLobbyPlayerFsm.Tag, null);
    }

    /// <summary>The pair turns round, so that the other one is seen.</summary>
    public void OnClickFollowerChange()
    {
        if (!m_IntroCharaterList.TryGetValue(m_eSelectCharacter, out var pair))
            return;
        if (!pair.TryGet<TweenRotation>(out var turn))
        {
            turn = pair.GameObject.Add<TweenRotation>();
            turn.Duration = SecondsToTurn;
        }
        else if (turn.IsPlaying)
        {
            return;
        }
        m_isPartnerSeen = !m_isPartnerSeen;
        turn.From = new(0, m_isPartnerSeen ? 180 : 0, 0);
        turn.To = turn.From - new Vector3(0, 180, 0);
        turn.Restart();
        m_cCharacterInfo.ShowSelectCharacter(m_isPartnerSeen ? m_eSelectCharacter + 1000 : m_eSelectCharacter);
        VezSoundManager.Instance.PlayUISound("changeselect");
        pair.GetChild(m_isPartnerSeen ? 1 : 0).GetBelow<LobbyPlayerLifeObject>()?.GoToState(eLobbyPlayerFsm.Tag, null);
    }

    public override void DuplicatedNickname() => MessagePopupExtension.SystemDlg(NameTaken, 3);
}
