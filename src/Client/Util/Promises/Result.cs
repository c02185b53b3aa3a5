namespace Kestrune.Client.Util;

/// <summary>How a step ended, for steps that return a failure instead of throwing it.</summary>
public readonly record struct Result(bool isSuccess, object? value, Exception? error)
{
    public bool isFailure => !isSuccess;

    public static Result Success(object? value = null) => new(true, value, null);

    public static Result Failure(Exception? error) => new(false, null, error);

    public static implicit operator Result(Exception error) => Failure(error);

    public Result<T> ToResult<T>() => isSuccess ? Result<T>.Success((T)value!) : Result<T>.Failure(error);

    public override string ToString() => $"isSuccess:{isSuccess} error:{error}";
}

/// <summary>How a step ended that gives a value.</summary>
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
