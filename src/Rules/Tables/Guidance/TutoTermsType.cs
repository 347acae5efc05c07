/*
 * Names the events that TutorialInfo checks for, both to start and to end a step.
 */
namespace Rules.Tables;

public enum TutoTermsType
{
    NONE = 0,
    CHAR_CREATE_PUSH = 1,
    SCENE_END = 2,
    TALK_END = 3,
    BUTTON_CLICK = 4,
    STAGE_CLEAR = 5,
    EVENT_PAUSE = 6,
    DELAY_TIME = 7,
    BOSS_KILL = 8,
    LOBBY_ENTER = 9,
    BLITZ_ATTACK = 10,
}
