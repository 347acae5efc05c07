using OvrinCommon;

namespace Server.Chat;

/// <summary>What others see of somebody who speaks.</summary>
sealed record Speaker(string Name, long HeroIdx, int HeroId, long Guild)
{
    public static Speaker Of(Hero hero) => new(hero.Nickname, hero.HeroIdx, hero.HeroId, hero.GuildIdx);
}
