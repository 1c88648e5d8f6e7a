using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Animates the icon of a reward that flies to its purse or counter. The caller is notified shortly before it arrives.</summary>
public sealed partial class Doober : Component, IPassingOverlay
{
    private const string DefaultTemplate = "UI/Doober";

    public Particles? Trail;
    public CanvasGroup IconGroup = null!;
    public Picture Icon = null!;

    /// <summary>Seconds that the icon takes to pop up.</summary>
    public float ScaleDuration = 0.2f;

    /// <summary>Seconds that the icon then stays in place.</summary>
    public float HoldDelay = 0.3f;

    public float FlyDuration = 0.5f;

    private Vector3 _end;
    private SceneObject? _clone;
    private Purse? _purse;
    private TaskCompletionSource<bool>? _playPromise;

    /// <param name="fromTransform">The starting point; null for the middle of the screen.</param>
    /// <param name="toTransform">The target, such as a purse.</param>
    /// <param name="autoPlay">Whether to start immediately. The task then completes shortly before the icon arrives.</param>
    public static Task<Doober> Spawn(RectTransform? fromTransform, RectTransform toTransform, bool autoPlay, int iconEtid) =>
        Spawn(fromTransform, toTransform, autoPlay, DefaultTemplate, iconEtid);

    public static async Task<Doober> Spawn(RectTransform? fromTransform, RectTransform toTransform, bool autoPlay, string template, int iconEtid)
    {
        var doober = await Create(fromTransform?.Position ?? Vector3.Zero, toTransform.Position, null, template, iconEtid);
        doober._purse = toTransform.SceneObject.GetComponentInParent<Purse>();
        return await Begin(doober, autoPlay);
    }

    /// <summary>Creates an icon, or uses a clone in its place, that flies between two positions of the scene.</summary>
    public static async Task<Doober> Spawn(Vector2 fromPlace, Vector2 toPlace, bool autoPlay, SceneObject? clone, string template, int iconEtid) =>
        await Begin(await Create(new Vector3(fromPlace, 0), new Vector3(toPlace, 0), clone, template, iconEtid), autoPlay);

    /// <summary>Creates a copy of a visible object that flies to the target.</summary>
    public static async Task<Doober> SpawnClone(SceneObject source, RectTransform toTransform, bool autoPlay)
    {
        var clone = source.Clone(source.Parent);
        clone.SetActive(false);
        return await Begin(await Create(source.Transform.Position, toTransform.Position, clone, DefaultTemplate, 0), autoPlay);
    }

    /// <summary>Completes when 90% of the flight is over.</summary>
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

    /// <summary>Plays only the flight, without the entrance. Completes when it is over.</summary>
    public async Task JustPlayFly()
    {
        await Fly(0).Ended;
        SceneObject.Live()?.Destroy();
    }

    /// <summary>Completes <see cref="Play"/> even if the flight is interrupted.</summary>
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
