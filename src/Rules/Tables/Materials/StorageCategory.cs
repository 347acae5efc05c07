/*
 * Numbers the categories of bag items that StorageInfo rows carry.
 */
namespace Rules.Tables;

public enum StorageCategory
{
    NONE = 0,
    MATERIAL = 1,
    CONSUME = 2,
    RANDOM_BOX = 3,
}
