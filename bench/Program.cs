using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Running;
using Vandrel.Bench;

// "figures" prints what the game costs beside its limits, and fails where one is passed; "figures steady" forgives time, which depends on the machine.
// "painting" prints only what pages and battles cost to paint. Anything else looks closely with BenchmarkDotNet.
if (args is ["figures" or "painting", ..]) return Figures.Print(forgivesTime: args is [_, "steady"], onlyPainting: args[0] == "painting") ? 0 : 1;
BenchmarkSwitcher.FromAssembly(typeof(StepBenchmark).Assembly).Run(args);
return 0;

[MemoryDiagnoser]
public class StepBenchmark
{
    readonly Battle battle = new();

    [Benchmark]
    public void Second() => battle.Play(1);
}
