using Game.Model;
using Game.Tables;
using Game.UI.Social;
using OvrinProtocol;
using Server.Goods;
using Server.Web;

namespace Server.Login;

/// <summary>The heroes of an account: one of each kind at most.</summary>
[Family]
static class Heroes
{
    /// <summary>The first one needs no session: there is none before it.</summary>
    public static CreateHeroResponse Create(Call call, CreateHeroRequest request)
    {
        var user = call.User;
        Call.Require(call.HasSession || user.HeroList.Count == 0, ErrorCode.IncorrectSessionInfo);
        Call.Require((CharacterConstant)request.HeroID is CharacterConstant.RESIAK or CharacterConstant.SINA or CharacterConstant.RAI &&
            user.HeroList.All(hero => hero.HeroId != request.HeroID), ErrorCode.InvalidHeroId);
        Call.Require(GameData.IsHeroName(request.Nickname) && !HasBannedWord(request.Nickname), ErrorCode.InvalidNickName);
        Call.Require(call.Server.Accounts.TakeName(request.Nickname, call.Account), ErrorCode.DuplicatedNickname);
        var made = NewHero.Create((CharacterConstant)request.HeroID, request.Nickname, call.Server.Accounts.NextIndex);
        user.HeroList.Add(made);
        user.ActiveHeroIdx = made.HeroIdx;
        var reply = new CreateHeroResponse { ActiveHeroIdx = made.HeroIdx, HeroInfo = made.Clone() };
        Clocks.Set(call.Account, reply.HeroInfo);
        return reply;
    }

    static bool HasBannedWord(string name) => BannedWordFillter.CheckMethodType2(BannedWordFillter.WordsOf(BannedWordDbType.Nickname), name) != "";

    public static ChangeActiveHeroResponse Change(Call call, ChangeActiveHeroRequest request)
    {
        Call.Require(call.User.HeroList.Any(hero => hero.HeroIdx == request.HeroIdx), ErrorCode.InvalidHeroIdx);
        call.User.ActiveHeroIdx = request.HeroIdx;
        return new() { ActiveHeroIdx = request.HeroIdx };
    }
}
