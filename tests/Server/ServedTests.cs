using System.Reflection;
using Protocol;
using Server.Web;

namespace Server.Tests;

public sealed class ServedTests
{
    [Fact]
    public void Every_request_that_the_game_can_send_has_its_operation()
    {
        var operations = new Operations(typeof(GameServer).Assembly.GetTypes().Where(type => type.IsDefined(typeof(FamilyAttribute))));

        var requests = Messages.Web.Values.Where(message => message.Request != null).Select(message => message.Id);
        Assert.DoesNotContain(requests, id => operations.Find(id) == null);
    }
}
