using System.Collections;
using Kestrune.Content;

namespace Kestrune.Client.Util;

/// <summary>Turns operations that load something in the background into promises.</summary>
public static partial class LoaderTools
{
    /// <summary>Starts an operation, and resolves when the operation has succeeded.</summary>
    /// <param name="onProgress">Called with the progress from 0 to 1, about sixty times a second.</param>
    public static IPromise<LoadOperation<T>> AsyncOperationHandlePromise<T>(
        Func<LoadOperation<T>> start,
        Action<float>? onProgress = null
    )
    {
        LoadOperation<T> operation;
        try
        {
            operation = start();
        }
        catch (Exception error)
        {
            return Promise.Rejected<LoadOperation<T>>(error);
        }
        if (operation.IsDone && operation.Result != null)
            return Promise.Resolved(operation);
        var promise = new Promise<LoadOperation<T>>();
        if (operation.IsDone)
        {
            End();
            return promise;
        }
        if (onProgress != null)
            Timer.Tick(() => onProgress(operation.PercentComplete), () => promise.State != PromiseState.Pending);
        operation.Completed += End;
        return promise;

        void End()
        {
            onProgress?.Invoke(operation.PercentComplete);
            if (operation.OperationException is { } error)
                promise.Reject(error);
            else if (operation.Result == null)
                promise.Reject(new InvalidDataException("op completed with Null result"));
            else
                promise.Resolve(operation);
        }
    }

    /// <summary>Loads a file of the shipped content.</summary>
    /// <param name="path">The path in the content's folder.</param>
    /// <param name="read">Converts the file, on another thread.</param>
    public static IPromise<T> LoadFromResourceFolder<T>(string path, Func<byte[], T> read) =>
        Promises
            .ToPromise<LoadOperation<T>>(loaded =>
                FrameHooks.StartRoutine(
                    AsyncOperationRoutine(
                        new LoadOperation<T>(async _ =>
                            read(await File.ReadAllBytesAsync(Path.Combine(ContentFolder.Path, path)))
                        ),
                        null,
                        loaded
                    )
                )
            )
            .Then(operation =>
                operation.Result
                ?? throw new FileNotFoundException(
                    $"Couldn't load resource of type:{typeof(T).Name} at path:{path}",
                    operation.OperationException
                )
            );

    /// <summary>Checks the progress of an operation in every frame, and calls back when it has ended or failed.</summary>
    public static IEnumerator AsyncOperationRoutine<T>(
        LoadOperation<T> operation,
        Action<float>? onProgress,
        Action<LoadOperation<T>>? onComplete
    )
    {
        while (!operation.IsDone)
        {
            onProgress?.Invoke(operation.PercentComplete);
            yield return null;
        }
        onComplete?.Invoke(operation);
    }
}
