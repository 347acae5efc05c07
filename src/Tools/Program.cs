namespace Tools;

static class Program
{
    static int Main(string[] arguments) => 0;
}
