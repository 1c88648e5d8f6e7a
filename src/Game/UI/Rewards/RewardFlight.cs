using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Rewards that have been granted, but that the purses must not include until they have flown there. Create it right after the command that granted
/// them, and finish it with <see cref="SendAll(IEnumerable{IRewardView})"/>, or with <see cref="End"/> to skip the animation. A tap speeds up the
/// flight.
/// </summary>
public sealed class RewardFlight
{
    /// <summary>Seconds to wait after the flight, so that the player sees the purses count up.</summary>
    private const double CountSeconds = 0.5;

    private readonly List<Grant> _waiting = [];
    private bool _hasEnded;

    /// <summary>Excludes the rewards from the purses. Takes over rewards that another flight still holds.</summary>
    public RewardFlight(IEnumerable<Grant> grants) => Add(grants);

    /// <summary>Targets for resources without a visible purse, such as the player's level for experience.</summary>
    public Dictionary<int, RectTransform> Targets { get; init; } = [];

    /// <summary>Maximum number of icons that fly for one reward. More icons make the flight slightly longer.</summary>
    public int MostPieces { get; init; } = 10;

    /// <summary>The layer in which the icons fly, so that dialogs opened in the meantime cover them. Null to fly above everything.</summary>
    public SceneObject? Layer { get; init; }

    private static ResourceWidgets? Purses => ResourceWidgets.Current;

    /// <summary>Adds further rewards, such as those from doubling. After the end, rewards are added to the purses directly.</summary>
    public void Add(IEnumerable<Grant> grants)
    {
        if (_hasEnded)
        {
            return;
        }

        foreach (var grant in grants.Where(grant => grant.GrantType is GrantType.ResourceGrant or GrantType.ExpiringResourceGrant))
        {
            _waiting.Add(grant);
            Purses?.SetOut(grant, this);
        }
    }

    /// <summary>
    /// Sends all rewards from the views that show them. Completes when the purses have counted them. Rewards without a view are added directly.
    /// </summary>
    public Task SendAll(IEnumerable<IRewardView> views)
    {
        IRewardView[] all = [.. views];
        return SendAll(grant => (Array.Find(all, view => ReferenceEquals(view.Grant, grant))
            ?? Array.Find(all, view => view.Grant?.GrantSubjectId == grant.GrantSubjectId))?.Transform.Position);
    }

    /// <summary>Sends all rewards from one position; null for the middle of the screen.</summary>
    public Task SendAll(RectTransform? from) => SendAll(_ => from?.Position ?? Vector3.Zero);

    /// <summary>Adds the remaining rewards to the purses without an animation.</summary>
    public void End()
    {
        _hasEnded = true;
        _waiting.ForEach(Land);
        _waiting.Clear();
    }

    private async Task SendAll(Func<Grant, Vector3?> placeOf)
    {
        Task[] flights = [.. _waiting.Where(grant => Purses?.IsOut(grant, this) == true).Select(grant => Send(grant, placeOf(grant)))];
        _waiting.Clear();
        if (!Array.Exists(flights, flight => flight != Task.CompletedTask))
        {
            return;
        }

        var app = EngineApp.Current;
        app.Ticked += Hurry;
        try
        {
            await Task.WhenAll(flights);
            await GameApp.Current.Waits.Seconds(CountSeconds);
        }
        finally
        {
            app.Ticked -= Hurry;
        }

        void Hurry()
        {
            if (app.Input.HasTouchBegun)
            {
                app.Clock.Hurry();
            }
        }
    }

    private Task Send(Grant grant, Vector3? from)
    {
        var purse = Purses?.Find(grant.GrantSubjectId);
        var target = purse?.Target ?? Targets.GetValueOrDefault(grant.GrantSubjectId);
        var picture = purse?.Icon.Sprite ?? UIUtils.FindPicture(ET.Get(grant.GrantSubjectId)?.Components?.Asset?.Icon?.Path ?? "");
        if (from is null || target is not { SceneObject.IsDestroyed: false } || picture is null)
        {
            Land(grant);
            return Task.CompletedTask;
        }

        return Fly(grant, from.Value, target, picture);
    }

    private async Task Fly(Grant grant, Vector3 from, RectTransform target, Sprite picture)
    {
        var layer = Layer ?? UIUtils.GetRootGameObject(target.SceneObject);
        await PictureFlight.Send(layer, picture, from, target.Position, Math.Clamp(grant.GrantAmount, 1, MostPieces), () =>
        {
            target.SceneObject.Live()?.GetComponentInParent<Purse>()?.Land();
            Land(grant);
        }, staysInLayer: Layer is not null).Ended;
        // If the scene was destroyed, the callback above was never called.
        Land(grant);
    }

    private void Land(Grant grant) => Purses?.Land(grant, this);
}
