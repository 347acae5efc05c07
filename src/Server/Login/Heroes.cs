using OvrinProtocol;
using Rules.Model;
using Rules.Social;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Login;

/// <summary>The heroes of an account: one of each kind at most.</summary>
[Family]
static class Heroes
{
    /// <summary>Makes a hero for a player. The first one needs no session: there is none before it.</summary>
    public static CreateHeroResponse Create(Call call, CreateHeroRequest request)
    {
        var user = call.User;
        Call.Require(call.HasSession || user.HeroList.Count == 0, ErrorCode.IncorrectSessionInfo);
        var kind = (CharacterConstant)request.HeroID;
        Call.Require(kind is CharacterConstant.RESIAK or CharacterConstant.SINA or CharacterConstant.RAI,
            ErrorCode.InvalidHeroId);
        Call.Require(user.HeroList.All(hero => hero.HeroId != request.HeroID), ErrorCode.InvalidHeroId);
        Call.Require(GameSession.IsHeroName(request.Nickname) && !HasBannedWord(request.Nickname),
            ErrorCode.InvalidNickName);
        Call.Require(call.Server.Accounts.FindHero(request.Nickname) == null, ErrorCode.DuplicatedNickname);
        Add(call, kind, request.Nickname);
        call.Pass(Moment.Login);
        return new() { ActiveHeroIdx = call.Hero.HeroIdx, HeroInfo = call.Hero };
    }

    /// <summary>Adds a hero to an account. It is the chosen one from now on.</summary>
    /// <param name="index">By which others know it already; 0 for a new one.</param>
    internal static void Add(Call call, CharacterConstant kind, string nickname, long index = 0)
    {
        var made = NewHero.Create(kind, nickname, call.NextIndex);
        made.HeroIdx = index == 0 ? made.HeroIdx : index;
        call.User.HeroList.Add(made);
        call.User.ActiveHeroIdx = made.HeroIdx;
        call.Account.Record.Day = Math.Max(call.Account.Record.Day, Calendar.Day);
        call.Pass(Moment.NewHero);
    }

    static bool HasBannedWord(string name) =>
        BannedWords.CheckMethodType2(BannedWords.WordsOf(BannedWordDbType.Nickname), name) != "";

    public static ChangeActiveHeroResponse Change(Call call, ChangeActiveHeroRequest request)
    {
        var chosen = call.User.HeroList.FirstOrDefault(hero => hero.HeroId == request.HeroId)
            ?? throw new Refusal(ErrorCode.InvalidHeroId);
        call.User.ActiveHeroIdx = chosen.HeroIdx;
        call.Pass(Moment.Chosen);
        return new() { ActiveHeroIdx = chosen.HeroIdx };
    }
}
