namespace Game.App;

static class Program
{
    static void Main()
    {
    }
}
