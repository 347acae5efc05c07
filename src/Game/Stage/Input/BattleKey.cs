using Engine.Core;
using Engine.UI;
using Game.UI.InGame;

namespace Game.Stage;

/// <summary>
/// Lets a key press the button on its object as a finger would: not while it is hidden, locked, or covered by something else.
/// </summary>
public sealed class BattleKey : Component
{
    internal static readonly List<BattleKey> All = [];

    // A button that appears because of a press must not take the same press.
    static (int Frame, BattleButton Button) lastPress = (-1, default);

    /// <summary>A button of the fight was pressed by a key in this frame.</summary>
    internal static bool HasTakenPress => lastPress.Frame == Time.Frame;

    public BattleButton Presses;

    /// <summary>Shows the key, on a cap that is hidden for whoever plays by touch.</summary>
    public Text? m_keyLabel;

    public GameObject? m_keyCap;

    readonly PointerEvent press = new();
    GameObject? pressed;

    protected override void OnEnable() => All.Add(this);

    protected override void OnDisable()
    {
        All.Remove(this);
        Release();
    }

    /// <param name="takesKeys">False while they mean something else.</param>
    internal void Follow(bool takesKeys)
    {
        var label = BattleKeys.LabelOf(Presses);
        if (m_keyLabel)
            m_keyLabel.Value = label;
        if (m_keyCap)
            m_keyCap.SetActive(label != "");
        if (!takesKeys || !BattleKeys.IsDown(Presses))
            Release();
        else if (IsMeant && FindWithinReach() is { } hit)
            Press(hit);
    }

    /// <summary>
    /// Blows and a guard last for as long as their key is held, also if it went down in a talk, or a change of bodies
    /// has ended them.
    /// </summary>
    bool IsMeant => Presses == BattleButton.Attack ? !VezControllerManager.Instance.IsStriking
        : Get<CoolTimeSpecialSkill>() is { AwaitsKey: true }
            || BattleKeys.WentDown(Presses) && lastPress != (Time.Frame, Presses) && !pressed;

    GameObject? FindWithinReach()
    {
        var hit = World.Current.Service<Pointers>().FindOver((RectTransform)Transform);
        return hit?.GetAbove<BattleKey>() == this ? hit : null;
    }

    // A click comes with the press: whoever fights does not wait for the key to come up.
    void Press(GameObject hit)
    {
        pressed = hit;
        lastPress = (Time.Frame, Presses);
        Nearest<IPointerDown>(hit).ForEach(one => one.OnPointerDown(press));
        Nearest<IPointerClick>(hit).ForEach(one => one.OnPointerClick(press));
    }

    void Release()
    {
        if (pressed)
            Nearest<IPointerUp>(pressed).ForEach(one => one.OnPointerUp(press));
        pressed = null;
    }

    /// <summary>As with a finger, all components that care hear of it, on the nearest object that has one.</summary>
    static List<T> Nearest<T>(GameObject hit) where T : class
    {
        List<T> all = [];
        (hit.GetAbove<T>() as Component)?.GameObject.GetAll(all);
        return all;
    }
}
