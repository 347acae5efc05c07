using Engine.Core;
using Game.Tables;

namespace Game.Battle;

/// <summary>An option of an item or a skill that only holds under conditions.</summary>
public abstract class TermsOption
{
    /// <summary>Whose option it is.</summary>
    public GameObject? Owner { get; set; }

    /// <summary>Something that may be one of its conditions has happened.</summary>
    public abstract void SetTermsValue(TermsType eTermsType, float fValue);
}
