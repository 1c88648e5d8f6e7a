using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Rewards that the player has already, but first sees elsewhere: the purses count them only when they have flown there. Made right
/// after the command that gave them, and sent by <see cref="SendAll(IEnumerable{IRewardView})"/> or, unseen, by <see cref="End"/>. On their way a
/// tap hurries them.
/// </summary>
public sealed class RewardFlight
{
    /// <summary>How long the player sees the purses count before anything else happens.</summary>
    private const double CountSeconds = 0.5;

    private readonly List<Grant> _waiting = [];
    private bool _hasEnded;

    /// <summary>Keeps the rewards out of the purses; what another flight still holds goes over to this one.</summary>
    public RewardFlight(IEnumerable<Grant> grants) => Add(grants);

    /// <summary>Where resources fly for which no purse is in sight, as experience to the player's level.</summary>
    public Dictionary<int, RectTransform> Targets { get; init; } = [];

    /// <summary>How many pictures fly for one reward at most. Each makes the flight a little longer.</summary>
    public int MostPieces { get; init; } = 10;

    /// <summary>What the rewards fly above; null for everything. Dialogs that open meanwhile then hide them.</summary>
    public SceneObject? Layer { get; init; }

    private static ResourceWidgets? Purses => ResourceWidgets.Current;

    /// <summary>Adds what the player has got meanwhile, as by doubling the rewards. What comes after the end is just counted.</summary>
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

    /// <summary>Sends all rewards from where they are seen; ends when they are counted. What is seen nowhere is just counted.</summary>
    public Task SendAll(IEnumerable<IRewardView> views)
    {
        IRewardView[] all = [.. views];
        return SendAll(grant => (Array.Find(all, view => ReferenceEquals(view.Grant, grant))
            ?? Array.Find(all, view => view.Grant?.GrantSubjectId == grant.GrantSubjectId))?.Transform.Position);
    }

    /// <summary>Sends all rewards from one place; null is the middle of the screen.</summary>
    public Task SendAll(RectTransform? from) => SendAll(_ => from?.Position ?? Vector3.Zero);

    /// <summary>Counts what was not sent, as when nobody has seen it.</summary>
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
        // A scene that ends takes the flight with it.
        Land(grant);
    }

    private void Land(Grant grant) => Purses?.Land(grant, this);
}
