namespace Kestrune.Stage;

/// <summary>The methods of <see cref="Promise"/> that combine several promises or operations into one.</summary>
public sealed partial class Promise
{
    /// <summary>
    /// A promise that resolves when all given promises have resolved, and rejects as soon as one of them rejects.
    /// </summary>
    public static IPromise All(params IEnumerable<IPromise> promises)
    {
        var all = promises.ToArray();
        var result = new Promise();
        var fractions = new float[all.Length];
        var left = all.Length;
        if (left == 0)
            result.Resolve();
        for (var i = 0; i < all.Length; i++)
        {
            var index = i;
            all[i].OnProgress(fraction => Tell(index, fraction));
            all[i].Done(() => Arrive(index), Fail);
        }
        return result;

        void Fail(Exception error)
        {
            if (result.State == PromiseState.Pending)
                result.Reject(error);
        }

        void Arrive(int index)
        {
            Tell(index, 1);
            if (--left == 0)
                result.Resolve();
        }

        void Tell(int index, float fraction)
        {
            fractions[index] = fraction;
            result.ReportProgress(fractions.Average());
        }
    }

    /// <summary>
    /// A promise of all values, in the order of their promises; it rejects as soon as one of the promises rejects.
    /// </summary>
    public static IPromise<T[]> All<T>(params IEnumerable<IPromise<T>> promises)
    {
        var all = promises.ToArray();
        return All((IEnumerable<IPromise>)all).Then(() => all.Select(p => p.Value).ToArray());
    }

    /// <summary>A promise that settles like the first of the given promises to settle; the others are ignored.</summary>
    public static IPromise Race(params IEnumerable<IPromise> promises) => First(promises).Then(first => first);

    public static IPromise<T> Race<T>(params IEnumerable<IPromise<T>> promises) => First(promises).Then(first => first);

    /// <summary>Runs operations one after another. The first that fails ends the sequence.</summary>
    public static IPromise Sequence(params IEnumerable<Func<IPromise>> steps)
    {
        var all = steps.ToArray();
        var result = new Promise();
        Next(0);
        return result;

        void Next(int index)
        {
            if (index == all.Length)
            {
                result.Resolve();
                return;
            }
            result.ReportProgress((float)index / all.Length);
            Resolved()
                .Then(all[index])
                .Progress(fraction => result.ReportProgress((index + fraction) / all.Length))
                .Done(() => Next(index + 1), result.Reject);
        }
    }

    private static IPromise<TPromise> First<TPromise>(IEnumerable<TPromise> promises)
        where TPromise : IPromise
    {
        var first = new Promise<TPromise>();
        foreach (var promise in promises)
            promise.OnSettled(() =>
            {
                if (first.State == PromiseState.Pending)
                    first.Resolve(promise);
            });
        return first;
    }
}
