/*
 * Numbers ten chapters so that value and chapter agree: CHAPTER7 is 7.
 */
namespace Rules.Tables;

public enum ChapterSequence
{
    NONE = 0,
    CHAPTER1 = 1,
    CHAPTER2 = 2,
    CHAPTER3 = 3,
    CHAPTER4 = 4,
    CHAPTER5 = 5,
    CHAPTER6 = 6,
    CHAPTER7 = 7,
    CHAPTER8 = 8,
    CHAPTER9 = 9,
    CHAPTER10 = 10,
}
