using OvrinCommon;
using Rules.Tables;

namespace Server.Chat;

/// <summary>The channels of the chat: numbered through, a band of them for each language.</summary>
static class Channels
{
    static IEnumerable<ChannelInfo> Bands => Tables.Channel.Collection.Values;

    public static int First => FirstOf(Bands.First());

    /// <summary>How many may be in a channel; null if there is none of that number.</summary>
    public static int? RoomIn(int channel) =>
        Bands.FirstOrDefault(b => FirstOf(b) <= channel && channel <= b.m_iChannelSum)?.m_iMaxCount;

    /// <summary>The bands as the login tells them, by language.</summary>
    public static Dictionary<string, ChattringServer> OnServer(ulong key) =>
        Bands.GroupBy(b => b.m_szLanguageCode).ToDictionary(bands => bands.Key, bands => new ChattringServer
        {
            Servers =
            {
                bands.Select(b => new ChannelData
                {
                    LanguageCode = b.m_szLanguageCode,
                    ChannelStart = FirstOf(b),
                    ChannelEnd = b.m_iChannelSum,
                    ServerKey = key,
                }),
            },
        });

    static int FirstOf(ChannelInfo band) => band.m_iChannelSum - band.m_iChannelValue + 1;
}
