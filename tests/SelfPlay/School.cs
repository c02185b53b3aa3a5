using System.Diagnostics;
using Kestrune.LocalServer;

namespace Kestrune.SelfPlay;

/// <summary>Trains a judgement with two teachers at once, and keeps it in a file.</summary>
internal static class School
{
    private const int Teachers = 2;
    private const int Report = 20_000;

    public static void Learn(string file, Board start, TimeSpan time, float rate, Action<Teacher> study)
    {
        var judgement = File.Exists(file) ? Load(file) : Newborn();
        var watch = Stopwatch.StartNew();
        var games = 0;
        Parallel.For(
            0,
            Teachers,
            index =>
            {
                var teacher = new Teacher(judgement, start, Environment.TickCount + index);
                while (watch.Elapsed < time)
                {
                    // Large corrections near the end would undo some of what was learned.
                    teacher.Rate = rate * (float)Math.Max(0.05, 1 - watch.Elapsed / time);
                    study(teacher);
                    if (Interlocked.Increment(ref games) % Report == 0)
                        Console.WriteLine(
                            $"{watch.Elapsed:mm\\:ss}  {games} games, {judgement.Judge(start).Win:0.000}"
                        );
                }
            }
        );
        Save(judgement, file);
    }

    public static Judgement Load(string file)
    {
        using var data = File.OpenRead(file);
        return Judgement.Read(data);
    }

    private static void Save(Judgement judgement, string file)
    {
        using var data = File.Create(file);
        judgement.Write(data);
    }

    private static Judgement Newborn()
    {
        var random = new Random(1);
        return new(Create(80), Create(32));

        Network Create(int hidden)
        {
            var network = new Network(hidden);
            foreach (var weights in new[] { network.First, network.Second })
            {
                for (var i = 0; i < weights.Length; i++)
                    weights[i] = (random.NextSingle() - 0.5f) * 0.2f;
            }
            return network;
        }
    }
}
