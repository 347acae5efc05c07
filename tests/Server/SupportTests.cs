using OvrinProtocol;

namespace Server.Tests;

public sealed class SupportTests
{
    [Fact]
    public void A_coupon_pays_once()
    {
        using var server = new TestServer();
        var player = server.Enter("Sina");
        (ErrorCode, bool) Use(string code)
        {
            var reply = player.Send(MsgID.MsgUseCoupon, new UseCouponRequest { CouponCode = code }).Item2!;
            return (reply.ErrorCode, UseCouponResponse.Parser.ParseFrom(reply.Data).HeroUpdateInfos is { Gold: > 0 });
        }

        Assert.Equal((ErrorCode.InvalidCoupon, false), Use("NOTHINGOFTHESORT"));
        Assert.Equal((ErrorCode.Ok, true), Use("WELCOMETRAVELLER"));
        server.StartAgain();
        Assert.Equal((ErrorCode.UsedCoupon, false), Use("WELCOMETRAVELLER"));
    }

    [Fact]
    public void A_letter_reaches_whoever_runs_the_server()
    {
        using var server = new TestServer();
        server.Enter("Sina").Ask<CustomerCenterEmailResponse>(MsgID.MsgCustomerCenterEmail,
            new CustomerCenterEmailRequest
            {
                SenderEmailAddress = "sina@example.com", Subject = "Payment", Body = "Where is my sword?",
                ServiceType = CUSTOMER_SERVICE_TYPE.Purchase, PurchaseNickName = "SinaBuys",
            });

        var letter = File.ReadAllText(Directory.GetFiles(server.Now.Letters).Single());
        Assert.All(["sina@example.com", "Purchase", "SinaBuys", "Where is my sword?"], part => Assert.Contains(part, letter));
    }
}
