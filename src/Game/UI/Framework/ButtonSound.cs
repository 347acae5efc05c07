using Engine.Core;
using Engine.UI;
using Game.App;

namespace Game.UI.Framework;

/// <summary>Sounds of a control beside its own, or of something that code lets sound like one.</summary>
public sealed class ButtonSound : Component, IPointerDown, IPointerClick
{
    /// <summary>What can't be used now sounds so, where it answers at all.</summary>
    public const string Refused = "button_locked";

    [Record]
    public sealed class UISoundProperty
    {
        /// <summary>"" is silent.</summary>
        [Heard] public string ID = "";

        public float DelayTime, Volume = 1;

        internal void Play()
        {
            if (ID != "")
                VezSoundManager.Instance.PlayUISound(ID, DelayTime, Volume);
        }
    }

    public UISoundProperty OnClickSound = new(), OnDownSound = new();

    public void OnPointerDown(PointerEvent? e = null) => OnDownSound.Play();

    public void OnPointerClick(PointerEvent? e = null) => OnClickSound.Play();
}
