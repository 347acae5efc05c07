namespace Server;

static class Program
{
    static int Main()
    {
        Console.Error.WriteLine("The server answers nothing yet.");
        return 1;
    }
}
