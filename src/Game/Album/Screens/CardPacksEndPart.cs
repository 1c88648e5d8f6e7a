using System.Collections;

namespace Studio.Game;

/// <summary>Shows the card packs among the match's rewards.</summary>
internal sealed class CardPacksEndPart : MatchEndPart
{
    public override bool IsDue => Summary.grants.Any(grant => grant.GrantType == GrantType.AlbumCardPackGrant);

    public override IEnumerator Show()
    {
        yield return CardPackDialog.Display(Summary.grants.Concat(End.Doubled));
    }
}
