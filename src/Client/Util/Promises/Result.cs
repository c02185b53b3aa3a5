namespace Kestrune.Client.Util;

/// <summary>The outcome of an operation that returns its error instead of throwing it.</summary>
public readonly record struct Result(bool isSuccess, object? value, Exception? error)
{
    public bool isFailure => !isSuccess;

    public static Result Success(object? value = null) => new(true, value, null);

    public static Result Failure(Exception? error) => new(false, null, error);

    public static implicit operator Result(Exception error) => Failure(error);

    public Result<T> ToResult<T>() => isSuccess ? Result<T>.Success((T)value!) : Result<T>.Failure(error);

    public override string ToString() => $"isSuccess:{isSuccess} error:{error}";
}

/// <summary>The outcome of an operation: either a value, or an error that is returned instead of thrown.</summary>
public readonly record struct Result<T>(bool isSuccess, T? value, Exception? error)
{
    public bool isFailure => !isSuccess;

    public static Result<T> Success(T value) => new(true, value, null);

    public static Result<T> Failure(Exception? error) => new(false, default, error);

    public static implicit operator Result<T>(T value) => Success(value);

    public static implicit operator Result<T>(Exception error) => Failure(error);

    public Result ToResult() => new(isSuccess, isSuccess ? value : null, error);

    public override string ToString() => $"isSuccess:{isSuccess} error:{error} value:{value}";
}
