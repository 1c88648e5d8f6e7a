namespace Studio.Engine;

/// <summary>Prepares screens before the player opens them.</summary>
public sealed partial class EngineApp
{
    private Thread? _warmUp;

    /// <summary>
    /// Opens layouts once in the background, so that their pictures, glyphs and code are ready and they later open without a hitch. Starts after the
    /// first frame was shown. The layouts' classes run without a game there, so any errors they cause are ignored.
    /// </summary>
    public async Task WarmUp(params string[] layouts)
    {
        await Waits.EndOfFrame();
        var done = new TaskCompletionSource();
        _warmUp = new Thread(() =>
        {
            try
            {
                OpenUnseen(layouts);
                done.SetResult();
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        })
        {
            IsBackground = true,
            Priority = ThreadPriority.BelowNormal,
        };
        _warmUp.UnsafeStart();
        await done.Task;
    }

    private void OpenUnseen(string[] layouts)
    {
        // Pictures are cached by their size in pixels.
        using var app = new EngineApp(new HeadlessHost(Host.PixelSize.Width, Host.PixelSize.Height)) { Fonts = Fonts };
        app.Log.ToConsole = false;
        app.Layouts = app.MakeLayouts(Layouts.Types);
        foreach (string name in layouts)
        {
            if (IsQuitting)
            {
                return;
            }

            var root = app.Do(() => app.Layouts.Create(name));
            app.RunFor(0.1);
            root.Live()?.Destroy();
        }
    }
}
