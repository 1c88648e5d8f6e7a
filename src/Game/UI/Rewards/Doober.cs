using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Flies the icon of a reward to where it is counted. Whoever sent it hears when it has all but arrived.</summary>
public sealed partial class Doober : Component, IPassingOverlay
{
    private const string DefaultTemplate = "UI/Doober";

    public Particles? Trail;
    public CanvasGroup IconGroup = null!;
    public Picture Icon = null!;

    /// <summary>How long the icon takes to pop up.</summary>
    public float ScaleDuration = 0.2f;

    /// <summary>How long it then waits to be seen.</summary>
    public float HoldDelay = 0.3f;

    public float FlyDuration = 0.5f;

    private Vector3 _end;
    private SceneObject? _clone;
    private Purse? _purse;
    private TaskCompletionSource<bool>? _playPromise;

    /// <param name="fromTransform">Where the reward was won; null for the middle of the screen.</param>
    /// <param name="toTransform">Where it is counted.</param>
    /// <param name="autoPlay">Whether it flies at once; the task then ends when it has all but arrived.</param>
    public static Task<Doober> Spawn(RectTransform? fromTransform, RectTransform toTransform, bool autoPlay, int iconEtid) =>
        Spawn(fromTransform, toTransform, autoPlay, DefaultTemplate, iconEtid);

    public static async Task<Doober> Spawn(RectTransform? fromTransform, RectTransform toTransform, bool autoPlay, string template, int iconEtid)
    {
        var doober = await Create(fromTransform?.Position ?? Vector3.Zero, toTransform.Position, null, template, iconEtid);
        doober._purse = toTransform.SceneObject.GetComponentInParent<Purse>();
        return await Begin(doober, autoPlay);
    }

    /// <summary>Sends an icon, or a clone in its place, from one place of the scene to another.</summary>
    public static async Task<Doober> Spawn(Vector2 fromPlace, Vector2 toPlace, bool autoPlay, SceneObject? clone, string template, int iconEtid) =>
        await Begin(await Create(new Vector3(fromPlace, 0), new Vector3(toPlace, 0), clone, template, iconEtid), autoPlay);

    /// <summary>Flies a copy of something that is on the screen.</summary>
    public static async Task<Doober> SpawnClone(SceneObject source, RectTransform toTransform, bool autoPlay)
    {
        var clone = source.Clone(source.Parent);
        clone.SetActive(false);
        return await Begin(await Create(source.Transform.Position, toTransform.Position, clone, DefaultTemplate, 0), autoPlay);
    }

    /// <summary>Ends when nine tenths of the flight are done.</summary>
    public Task Play()
    {
        _playPromise = new TaskCompletionSource<bool>();
        if (_clone.Exists())
        {
            PlayClone(_clone);
        }
        else
        {
            PlayIcon();
        }

        ServiceLocator.Sound.PlayClip("PopupOpenWhoosh");
        return _playPromise.Task;
    }

    /// <summary>Only the flight; ends when it is over.</summary>
    public async Task JustPlayFly()
    {
        await Fly(0).Ended;
        SceneObject.Live()?.Destroy();
    }

    /// <summary>A flight that is cut short has also arrived.</summary>
    protected override void OnDestroy() => _playPromise?.End(App.Scene, true);

    private static async Task<Doober> Create(Vector3 from, Vector3 to, SceneObject? clone, string template, int iconEtid)
    {
        var doober = await ServiceLocator.AssetManager.CreateAsset<Doober>(template) ?? throw new InvalidOperationException($"There is no {template}");
        doober.Init(from, to, clone, iconEtid);
        return doober;
    }

    private static async Task<Doober> Begin(Doober doober, bool autoPlay)
    {
        if (autoPlay)
        {
            await doober.Play();
        }

        return doober;
    }

    private void Init(Vector3 from, Vector3 to, SceneObject? clone, int iconEtid)
    {
        (_end, _clone) = (to, clone);
        clone?.SetParent(IconGroup.SceneObject, keepWorldPlace: true);
        clone?.Transform.LocalPosition = Vector3.Zero;
        SceneObject.SetParent(ServiceLocator.UI.DialogCanvas, keepWorldPlace: true);
        if (iconEtid > 0)
        {
            ServiceLocator.UI.SetIcon(Icon, iconEtid).WrapErrors();
        }

        Transform.Position = from;
        Transform.LocalScale = Vector3.One;
    }
}
