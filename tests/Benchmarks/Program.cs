using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Kestrune.Benchmarks;

// In this process and short: the table stands within a minute, and the shared build output stays as it is.
var job = Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance);
var artifacts = Path.Combine(AppContext.BaseDirectory, "results");
BenchmarkSwitcher
    .FromAssembly(typeof(CodecBenchmark).Assembly)
    .Run(args.Length > 0 ? args : ["--filter", "*"], DefaultConfig.Instance.AddJob(job).WithArtifactsPath(artifacts));
