using System.Collections;
using Engine;

namespace OrrisKit;

/// <summary>Keeps the game from waiting for ever: many of its steps go on only after an outside service has answered.</summary>
internal static class Patience
{
    /// <summary>How long a start-up step waits for a service at most.</summary>
    public const double Seconds = 10;

    /// <summary>Fails with a <see cref="TimeoutException"/> that names the service when it stays silent.</summary>
    public static async Task<T> Within<T>(this Task<T> answer, double seconds, string service)
    {
        await Within((Task)answer, seconds, service);
        return await answer;
    }

    public static async Task Within(this Task answer, double seconds, string service)
    {
        if (!answer.IsCompleted)
        {
            var limit = new TaskCompletionSource();
            MainThread.Post(() => Routine.Start(Count(seconds, answer, limit)));
            if (await Task.WhenAny(answer, limit.Task) != answer)
                throw new TimeoutException($"{service} did not answer within {seconds} seconds.");
        }

        await answer;
    }

    /// <summary>
    /// A callback for a service that reports by events: it runs once, on a later frame, with the first answer given; after so
    /// many seconds of silence it runs with <paramref name="ifSilent"/>.
    /// </summary>
    public static Action<T> Once<T>(Action<T> onAnswer, T ifSilent, double seconds, string service)
    {
        var answer = new TaskCompletionSource<T>();
        _ = Forward();
        return value => answer.TrySetResult(value);

        async Task Forward()
        {
            var result = ifSilent;
            try
            {
                result = await answer.Task.Within(seconds, service);
            }
            catch (TimeoutException exception)
            {
                Log.Warning(exception.Message);
            }

            MainThread.Post(() => onAnswer(result));
        }
    }

    /// <summary>Goes by in the frame in which the condition holds, and after so many seconds in any case.</summary>
    public static async Task Until(Func<bool> isMet, double seconds, string service)
    {
        if (isMet())
            return;
        var end = new TaskCompletionSource();
        MainThread.Post(() => Routine.Start(Watch(isMet, seconds, end)));
        await end.Task;
        if (!isMet())
            Log.Warning($"{Masked.UserId(service)} was not ready within {seconds} seconds.");
    }

    private static IEnumerator Watch(Func<bool> isMet, double seconds, TaskCompletionSource end)
    {
        var limit = Time.UnscaledNow + seconds;
        while (!isMet() && Time.UnscaledNow < limit)
            yield return null;
        end.TrySetResult();
    }

    private static IEnumerator Count(double seconds, Task answer, TaskCompletionSource limit)
    {
        var end = Time.UnscaledNow + seconds;
        while (!answer.IsCompleted && Time.UnscaledNow < end)
            yield return null;
        limit.TrySetResult();
    }
}
