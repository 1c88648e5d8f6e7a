/*
 * Turns a pack grant into drawn cards, page rewards and album rewards, all applied to the player
 * at once. ProcessAlbumPackGrant checks the grant and calls OpenPack for each pack, which has
 * ProcessAlbumPackCardGrants draw through AlbumCardDraw and then compares the album with its
 * condition before the draw. What happened is serialized into the metadata of a new grant, so that
 * it can be shown later without being worked out again. The album state is shared by these steps,
 * so values from before the draw must be read first.
 */
using System.Text.Json;

namespace Studio.Game;

// Opens packs. The player owns the cards and the rewards for completed pages before they are shown.
public sealed partial class AlbumEventManager
{
    /// <summary>
    /// Opens the number of packs in a grant, at least one, and adds each to the result with everything that its dialog shows. A pack that was already
    /// opened stays unchanged.
    /// </summary>
    public void ProcessAlbumPackGrant(Player player, Grant grant, DateTime currentTime, GrantResult grantResult, GrantContext grantContext)
    {
        // Metadata marks a pack as opened, since OpenPack writes it into each grant that it adds.
        // Such a grant, one without an open album or one whose subject is no card pack adds
        // nothing to the result.
        if (!string.IsNullOrEmpty(grant.MetaData) || GetOpenAlbum() is not { } album
            || player.GetEntityTemplateById(grant.GrantSubjectId)?.Components?.AlbumCardPack is not { } pack)
        {
            return;
        }

        // An amount of 3 opens three packs, and 0 or less still opens one.
        for (int opened = 0; opened < Math.Max(grant.GrantAmount, 1); opened++)
        {
            OpenPack(album, pack, player, grant, currentTime, grantResult, grantContext);
        }
    }

    private void OpenPack(
        AlbumEventComponent album, AlbumCardPackComponent pack, Player player, Grant grant, DateTime currentTime, GrantResult grantResult, GrantContext grantContext)
    {
        var state = GetAlbumEventState(album.EventEtid, player);
        var pages = album.AlbumSubcategories;
        // Counted before the draw, because granting the cards changes the state that these counts
        // come from.
        var ownedBefore = GetSubcategoryOwnedCounts(pages, state);
        bool wasComplete = IsAlbumCompleted(album, player);
        var opened = new AlbumCardPackGrantMetaData { EventEtid = album.EventEtid, CardPackType = pack.PackType, StarsBefore = state.StarsForExchangeAmount };
        var cards = ProcessAlbumPackCardGrants(album, pack, state, player, currentTime, grantContext, out int newCards, out int duplicates);
        foreach (int index in GetNewlyCompletedSubcategoryIndexes(pages, state, ownedBefore))
        {
            opened.NewlyCompletedSubcategoryIndexes.Add(index);
            if (pages[index].SubcategoryCompletionReward is { } reward)
            {
                ServiceLocator.Grants.ProcessGrant(reward, player, currentTime, null, grantContext);
            }

            Stats.Count(StatsAction.album_complete_subtheme, (StatsProp.type, pages[index].Name));
        }

        // Pays for the album only with the pack that completes it. Packs opened afterwards find it
        // complete already.
        if (!wasComplete && IsAlbumCompleted(album, player))
        {
            opened.AlbumRewardGiven = true;
            // Must be chosen before the rewards are granted. FindPrizeDie skips dice that the
            // player owns, so a later call would name another album's dice or 0. The stored value
            // lets GetCompletionRewards build the same list again.
            opened.PrizeDie = FindPrizeDie(album, player);
            ServiceLocator.Grants.ProcessGrants(GetCompletionRewards(album, opened.PrizeDie), player, currentTime, grantContext);
            player.Counters[CompleteCounter] = 1;
            Stats.Count(StatsAction.album_complete, (StatsProp.type, album.Name));
        }

        grantResult.Add(new Grant
        {
            GrantType = GrantType.AlbumCardPackGrant,
            GrantSubjectId = grant.GrantSubjectId,
            GrantAmount = 1,
            MetaData = JsonSerializer.Serialize(opened),
            NestedGrants = { cards },
        });
        Stats.Count(
            StatsAction.album_open_pack, (StatsProp.type, pack.PackType.ToString()), (StatsProp.source, grantContext.GetStatString()),
            (StatsProp.new_cards_obtained, newCards), (StatsProp.repeated_cards_obtained, duplicates));
    }

    /// <summary>Draws the cards of a pack and grants them. Returns them shuffled.</summary>
    public List<Grant> ProcessAlbumPackCardGrants(
        AlbumEventComponent album, AlbumCardPackComponent pack, AlbumEventState state, Player player, DateTime currentTime, GrantContext grantContext,
        out int newCardsGranted, out int duplicateCardsGranted)
    {
        var draw = new AlbumCardDraw(album, state);
        bool isPurple = pack.PackType == AlbumCardPackType.Purple;
        // Rolled once per pack, and only for purple ones. A streak of 2 gives a 33% chance, 3
        // gives 66%, and from 4 on it is certain.
        bool isBoosted = isPurple && draw.ShouldApplyPurpleBoost(state.PurplePackStreakWithoutMissingCardGrant);
        bool hasHighCard = false;
        List<Grant> granted = [];
        (newCardsGranted, duplicateCardsGranted) = (0, 0);
        for (int i = 0; i < pack.CardGrantsCount; i++)
        {
            int card = draw.Next(pack, i, isBoosted, hasHighCard);
            // Read before the card is granted, or each card would count as a duplicate of itself.
            bool isDuplicate = state.OwnedCards.ContainsKey(card);
            if (isDuplicate)
            {
                duplicateCardsGranted++;
            }
            else
            {
                newCardsGranted++;
                // A new card earlier in the pack already fulfils the boost, so the last card
                // follows the usual rules.
                isBoosted = false;
            }

            granted.Add(new Grant
            {
                GrantType = GrantType.AlbumSingleCardGrant,
                GrantSubjectId = card,
                GrantAmount = 1,
                MetaData = JsonSerializer.Serialize(new AlbumCardGrantMetaData { IsDuplicate = isDuplicate }),
            });
            player.GrantAlbumCard(card, album.EventEtid, currentTime, grantContext);
            // Updated after the draw, so that the last card of a purple pack is chosen by the
            // cards before it.
            hasHighCard |= AlbumCardDraw.StarsOf(card) > 2;
        }

        if (isPurple)
        {
            // With a streak of 2, a pack of nothing but duplicates makes it 3, and a single new
            // card resets it to 0.
            state.PurplePackStreakWithoutMissingCardGrant = newCardsGranted > 0 ? 0 : state.PurplePackStreakWithoutMissingCardGrant + 1;
        }

        // Guaranteed cards are drawn at a fixed place, first or last depending on the pack, which
        // the order would otherwise reveal.
        granted.Shuffle();
        return granted;
    }

    public List<int> GetSubcategoryOwnedCounts(IList<AlbumEventSubcategory> pages, AlbumEventState state) =>
        [.. pages.Select(page => CountOwned(page.CardEtids, state))];

    /// <summary>
    /// The counts must be in the order of the pages. For a page of 9 cards, 8 before and 9 now is
    /// reported, but 9 before is not. An empty page is never reported.
    /// </summary>
    public List<int> GetNewlyCompletedSubcategoryIndexes(IList<AlbumEventSubcategory> pages, AlbumEventState state, IReadOnlyList<int> ownedBefore) =>
        [.. Enumerable.Range(0, pages.Count).Where(i => ownedBefore[i] < pages[i].CardEtids.Count && CountOwned(pages[i].CardEtids, state) == pages[i].CardEtids.Count)];

    /// <summary>How a pack was opened. Stored in its grant.</summary>
    public sealed class AlbumCardPackGrantMetaData
    {
        public int EventEtid { get; init; }

        public AlbumCardPackType CardPackType { get; init; }

        /// <summary>The player's stars before the pack's duplicates added more.</summary>
        public int StarsBefore { get; init; }

        /// <summary>
        /// Positions in the album's list of pages, in ascending order.
        /// </summary>
        public List<int> NewlyCompletedSubcategoryIndexes { get; init; } = [];

        /// <summary>
        /// True only for the pack that completed the album. Otherwise PrizeDie stays 0 as well, so
        /// check this first.
        /// </summary>
        public bool AlbumRewardGiven { get; set; }

        /// <summary>The dice among the album's rewards, or 0 if gems replaced them.</summary>
        public int PrizeDie { get; set; }
    }

    /// <summary>How a card was drawn. Stored in its grant.</summary>
    public sealed class AlbumCardGrantMetaData
    {
        public bool IsDuplicate { get; init; }
    }
}
