using System.Diagnostics;
using Kestrune.LocalServer.Play;
using Kestrune.SelfPlay;

// learn FILE MINUTES [THREADS] [RATE] [HINDSIGHT]   continues with the file if there is one
// match FILE FILE GAMES                             points a game for the first
if (args is ["learn", var file, var minutes, .. var rest])
{
    var threads = rest.Length > 0 ? int.Parse(rest[0]) : 1;
    var judgement = File.Exists(file) ? Load(file) : Newborn();
    var watch = Stopwatch.StartNew();
    var games = 0;
    var end = TimeSpan.FromMinutes(double.Parse(minutes));
    var rate = rest.Length > 1 ? float.Parse(rest[1]) : 0.03f;
    var hindsight = rest.Length > 2 ? float.Parse(rest[2]) : 0.7f;
    Parallel.For(
        0,
        threads,
        new ParallelOptions { MaxDegreeOfParallelism = threads },
        thread =>
        {
            var teacher = new Teacher(judgement, Environment.TickCount + thread * 7919) { Hindsight = hindsight };
            while (watch.Elapsed < end)
            {
                teacher.Rate = rate * (float)Math.Max(0.1, 1 - watch.Elapsed / end);
                teacher.PlayAndLearn();
                var count = Interlocked.Increment(ref games);
                if (count % 5000 == 0)
                {
                    Save(judgement, file);
                    var start = judgement.Judge(Board.Start);
                    Console.WriteLine(
                        $"{watch.Elapsed:mm\\:ss} {count} games, start {start.Win:0.000} gammons {start.WinGammon:0.000} {start.LoseGammon:0.000}"
                    );
                }
            }
        }
    );
    Save(judgement, file);
    Console.WriteLine($"{games} games");
}
else if (args is ["match", var first, var second, var count])
{
    Console.WriteLine(Contest.Play(Load(first), Load(second), int.Parse(count)));
}
else if (args is ["persons", var number])
{
    foreach (var line in Tournament.Play(int.Parse(number)))
        Console.WriteLine(line);
}

static Judgement Load(string file)
{
    using var data = File.OpenRead(file);
    return Judgement.Read(data);
}

static void Save(Judgement judgement, string file)
{
    lock (judgement)
    {
        using (var data = File.Create(file + ".new"))
            judgement.Write(data);
        File.Move(file + ".new", file, overwrite: true);
    }
}

static Judgement Newborn()
{
    var random = new Random(1);
    return new(Network(80), Network(32));

    Network Network(int hidden)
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
