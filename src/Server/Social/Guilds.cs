using OvrinProtocol;
using Server.Web;

namespace Server.Social;

/// <summary>No guild can be founded here yet: there is none to recommend, and nobody is in one.</summary>
[Family]
static class Guilds
{
    public static RecommendGuildResponse Recommend(Call call, RecommendGuildRequest request) => new();

    public static GetMyGuildInfoResponse TellOwn(Call call, GetMyGuildInfoRequest request) => throw new Refusal(ErrorCode.DonotHaveGuild);
}
