namespace Studio.Engine;

/// <summary>Completes tasks whose waiting code may have been removed together with the scene.</summary>
public static class SceneWaits
{
    /// <summary>Completes the wait, or cancels it if the whole scene is being destroyed.</summary>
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
