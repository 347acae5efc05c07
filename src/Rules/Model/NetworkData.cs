using OvrinCommon;
using Rules.Failures;
using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// What the game servers told: the account with its heroes, the clock, the chat. There is one for the game; a server that
/// wants to know what a client makes of an account can have its own.
/// </summary>
public sealed partial class NetworkData(GameSession session)
{
    /// <summary>The least time between two requests for the same goods, should a server not say when the next are due.</summary>
    const float SecondsBetweenRequests = 5;

    readonly Dictionary<MoneyType, double> askedAt = [];
    UserData? m_cUser;
    HeroData? m_cActiveHero;

    public NetworkData() : this(new())
    {
    }

    /// <summary>Stamina or tickets are due; the server adds them when it is asked.</summary>
    public Action<MoneyType>? GoodsDue;

    public GameSession Session { get; } = session;

    /// <summary>Replaced by every login.</summary>
    public UserData User => m_cUser ??= new(this);

    /// <summary>When the times until quests begin anew were told.</summary>
    public double QuestRemainSecAcquireTime { get; private set; }

    /// <summary>The hero that is played. Throws when the account has none.</summary>
    public HeroData ActiveHero
    {
        get
        {
            if (m_cActiveHero == null || m_cActiveHero.hero_idx != User.active_hero_idx)
                m_cActiveHero = User.GetHero(User.active_hero_idx)
                    ?? throw new UserDataException.HeroDataNotFound(User.active_hero_idx);
            return m_cActiveHero;
        }
    }

    public void InvalidateActiveHero() => m_cActiveHero = null;

    /// <summary>The account that a login brings.</summary>
    public void SetUserData(User? user)
    {
        if (user == null)
            throw new UserDataException.UserDataInitializeFailed();
        var account = new UserData(this);
        account.Take(user);
        m_cUser = account;
        InvalidateActiveHero();
        UpdateQuestRemainSecAcquireTime();
        m_stkChattingLog.Clear();
    }

    /// <summary>An account to show before there is a login.</summary>
    public void SetStandaloneUserData() => SetUserData(GenerateDummyUserData());

    /// <summary>An account of nobody with one hero of each kind.</summary>
    public static User GenerateDummyUserData() => new()
    {
        ActiveHeroIdx = (long)CharacterConstant.RESIAK,
        HeroList =
        {
            GenerateDummyHeroData(CharacterConstant.RESIAK),
            GenerateDummyHeroData(CharacterConstant.SINA),
            GenerateDummyHeroData(CharacterConstant.RAI),
        },
    };

    static Hero GenerateDummyHeroData(CharacterConstant eChar) => new()
    {
        HeroIdx = (long)eChar, HeroId = (int)eChar, Level = 30,
        Creature = new() { CreatureId = (int)eChar + 1000, CreatureIdx = (int)eChar + 1000 },
    };

    /// <summary>Forgets the account after a logout.</summary>
    public void ClearUserData() => SetStandaloneUserData();

    public void UpdateQuestRemainSecAcquireTime() => QuestRemainSecAcquireTime = Time.RealNow;

    /// <summary>A new amount of money, or more of it, for the hero that is played and the account.</summary>
    public void UpdateGoods(MoneyType moneyType, int value, bool bAdd) =>
        ActiveHero.UpdateGoods(moneyType, value, bAdd);

    /// <summary>The clock of these goods stands still until the server has answered.</summary>
    internal void AskForGoods(MoneyType type)
    {
        if (askedAt.TryGetValue(type, out var last) && Time.RealNow - last < SecondsBetweenRequests)
            return;
        askedAt[type] = Time.RealNow;
        Session.SetRemainStart(type, false);
        GoodsDue?.Invoke(type);
    }
}
