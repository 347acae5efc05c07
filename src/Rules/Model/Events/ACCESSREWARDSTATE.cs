/*
 * How far an access-time reward has come; a new AccessTimeRewardData starts at eNone.
 */
namespace Rules.Model;

public enum ACCESSREWARDSTATE
{
    eNone = 0,
    eAccessTimeOn = 1,
    eReceived = 2,
}
