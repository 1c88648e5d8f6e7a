namespace Studio.Engine;

/// <summary>How screens are made ready before the player asks for them.</summary>
public sealed partial class EngineApp
{
    private Thread? _warmUp;

    /// <summary>
    /// Opens layouts once where nobody sees them, beside the running game: their pictures, letters and code are then ready, and
    /// they open without a hitch. It begins when the first frame is on the screen. The layouts' classes find no game there; what
    /// they do without one is of no account.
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
        // Pictures are kept by their size in pixels.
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
