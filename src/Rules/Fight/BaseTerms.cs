using Rules.Tables;

namespace Rules.Fight;

/// <summary>One of the things that an option waits for.</summary>
public abstract class BaseTerms(TermsType type)
{
    public TermsType GetTermsType => type;

    public void SetTermsValue(TermsType eTermsType, float fValue)
    {
        if (eTermsType == type)
            Hear(fValue);
    }

    public abstract bool CheckTerms();

    /// <summary>Called when the option has held.</summary>
    public virtual void Played() { }

    protected abstract void Hear(float value);
}

/// <summary>Holds as long as the share of HP is that low, or only the first time.</summary>
sealed class HpUnderTerms(TermsType type, float most) : BaseTerms(type)
{
    float share = 1;
    bool isUsedUp;

    protected override void Hear(float value) => share = value;
    public override bool CheckTerms() => share <= most && !isUsedUp;
    public override void Played() => isUsedUp = GetTermsType == TermsType.HP_UNDER_ONCE;
}

/// <summary>Holds once for each hit that is so hard, or that makes the combo so long.</summary>
sealed class OverValueTerms(TermsType type, float least) : BaseTerms(type)
{
    float? last = 0;

    protected override void Hear(float value) => last = value;
    public override bool CheckTerms() => last >= least;
    public override void Played() => last = null;
}

/// <summary>Holds when so many hits, or so much damage, have come together; then it counts anew.</summary>
sealed class SumTerms(TermsType type, float least) : BaseTerms(type)
{
    float sum;

    protected override void Hear(float value) => sum += GetTermsType == TermsType.STACK_DAMAGED_VALUE ? value : 1;
    public override bool CheckTerms() => sum >= least;
    public override void Played() => sum = 0;
}

/// <summary>Holds once for each time that something happens, or only for the first.</summary>
sealed class HappenedTerms(TermsType type, bool isOnce) : BaseTerms(type)
{
    bool hasHappened, isUsedUp;

    protected override void Hear(float value) => hasHappened = !isUsedUp;
    public override bool CheckTerms() => hasHappened;
    public override void Played()
    {
        hasHappened = false;
        isUsedUp = isOnce;
    }
}

/// <summary>Holds at every so many hits of a combo. Asking uses it up.</summary>
sealed class ComboIntervalCountTerms(float interval) : BaseTerms(TermsType.COMBO_INTERVAL_COUNT)
{
    int m_iQuotient;
    bool isDue;

    protected override void Hear(float value)
    {
        var quotient = (int)(value / interval);
        isDue |= quotient != 0 && quotient != m_iQuotient;
        m_iQuotient = quotient;
    }

    public override bool CheckTerms()
    {
        var wasDue = isDue;
        isDue = false;
        return wasDue;
    }
}
