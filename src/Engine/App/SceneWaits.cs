namespace Studio.Engine;

/// <summary>Ends what somebody waits for who may be gone with the scene.</summary>
public static class SceneWaits
{
    /// <summary>Lets who waits go on, or go no further when all of the scene ends.</summary>
    public static void End(this TaskCompletionSource wait, Scene scene)
    {
        if (scene.IsClearing)
        {
            wait.TrySetCanceled();
        }
        else
        {
            wait.TrySetResult();
        }
    }

    /// <inheritdoc cref="End"/>
    public static void End<T>(this TaskCompletionSource<T> wait, Scene scene, T result)
    {
        if (scene.IsClearing)
        {
            wait.TrySetCanceled();
        }
        else
        {
            wait.TrySetResult(result);
        }
    }
}
