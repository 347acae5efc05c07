using OvrinProtocol;
using Server.Rules;
using Server.Web;

namespace Server.Missions;

[Family]
static class QuestTimes
{
    public static QuestRemainSecResponse Remain(Call call, QuestRemainSecRequest request) => new()
    {
        DailyQuestRemainSec = Calendar.SecondsOfDay, WeeklyQuestRemainSec = Calendar.SecondsOfWeek, MonthlyQuestRemainSec = Calendar.SecondsOfMonth,
    };
}
