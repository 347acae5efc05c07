using Engine.Core;
using Engine.UI;
using Rules.Fight;

namespace Game.UI.InGame;

/// <summary>
/// The widgets of one action's button. How it behaves depends on the hero's skills: <see cref="CoolTimeUI"/> chooses
/// that.
/// </summary>
public sealed class CoolTimeButton : Component
{
    public ActiveSlotType m_iSlotID;
    public Selectable m_cButton;
    public Image m_imgSkill;
    /// <summary>The picture with its ground.</summary>
    public GameObject m_goIcon;
    /// <summary>Covers it while it cools; the sweep and the seconds are on it.</summary>
    public GameObject m_imgCoolTime;
    public Text m_txtCoolTime;
    public GameObject m_imgLock;
    public Text m_txtOpenLevel;
    /// <summary>Plays when it is pressed, and when it is ready again.</summary>
    public GameObject m_goFlash;
    /// <summary>What is hidden of a button until somebody has given it a picture.</summary>
    public GameObject? m_goWaitsForIcon;

    public BaseCoolTime m_cCoolTime { get; private set; } = null!;

    public void Behave<T>() where T : BaseCoolTime, new() => (m_cCoolTime = GameObject.Add<T>()).Init(this);
}
