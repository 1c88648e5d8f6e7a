using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Rewards that a dialog shows. The player has them already, but sees them fly into their purses when the dialog closes; only then
/// do these count them.
/// </summary>
public sealed class RewardFlight
{
    private const int MostPieces = 10;

    private readonly List<Grant> _waiting;

    /// <summary>Keeps the rewards out of the purses.</summary>
    public RewardFlight(IEnumerable<Grant> grants)
    {
        _waiting = [.. grants.Where(grant => grant.GrantType == GrantType.ResourceGrant && Purses?.Find(grant.GrantSubjectId) is not null)];
        _waiting.ForEach(grant => Purses?.SetOut(grant.GrantSubjectId, grant.GrantAmount));
    }

    private static ResourceWidgets? Purses => ResourceWidgets.Current;

    /// <summary>Sends a reward from where it is seen. One without a purse in sight just stays where it is.</summary>
    public void Send(Grant grant, RectTransform from)
    {
        if (!_waiting.Remove(grant))
        {
            return;
        }

        if (Purses?.Find(grant.GrantSubjectId) is { Icon.Sprite: { } picture } purse)
        {
            Fly(grant, from, purse, picture).WrapErrors();
        }
        else
        {
            Land(grant);
        }
    }

    /// <summary>Puts into the purses what was not sent, as when a scene ends.</summary>
    public void End()
    {
        _waiting.ForEach(Land);
        _waiting.Clear();
    }

    private static async Task Fly(Grant grant, RectTransform from, ResourceWidget purse, Sprite picture)
    {
        bool hasLanded = false;
        var layer = UIUtils.GetRootGameObject(purse.SceneObject);
        await PictureFlight.Send(layer, picture, from.Position, purse.IconRt.Position, Math.Clamp(grant.GrantAmount, 1, MostPieces), () =>
        {
            purse.Live()?.GetComponent<Purse>()?.Land();
            LandOnce();
        }).Ended;
        // A scene that ends takes the flight with it.
        LandOnce();

        void LandOnce()
        {
            if (!hasLanded)
            {
                hasLanded = true;
                Land(grant);
            }
        }
    }

    private static void Land(Grant grant) => Purses?.SetOut(grant.GrantSubjectId, -grant.GrantAmount);
}
