/*
 * Pairs normal or shouted speech with character or UI; zero is a real kind.
 */
namespace Rules.Tables;

public enum ETalkboxType
{
    NormalCharacter = 0,
    NormalUI = 1,
    ShoutCharacter = 2,
    ShoutUI = 3,
}
