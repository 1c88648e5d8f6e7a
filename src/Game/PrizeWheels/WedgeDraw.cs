namespace Studio.Game;

/// <summary>Fills a wheel from its tables, with a fixed random seed, so that the same wheel results each time.</summary>
internal sealed class WedgeDraw
{
    private readonly Random _random = new(0);
    private readonly Func<PrizeWheelItem, bool> _isOpen;

    public WedgeDraw(PrizeWheelComponent wheel, Func<PrizeWheelItem, bool> isOpen)
    {
        _isOpen = isOpen;
        Table[] tables = [.. wheel.Tables.Select(table => new Table(table))];

        // The prize for the first spin is always included.
        if (tables.SelectMany(table => table.Candidates).FirstOrDefault(candidate => candidate.Item.FirstSpinReward) is { } first)
        {
            first.Table.Candidates.Remove(first);
            first.Table.Picked++;
            Wedges.Add(first.Item);
        }

        foreach (var table in tables)
        {
            Pick(table.Candidates, table.MinPicks);
        }

        Pick([.. tables.SelectMany(table => table.Candidates)], wheel.Picks - Wedges.Count);
    }

    public List<PrizeWheelItem> Wedges { get; } = [];

    /// <summary>Draws a number of items from the pool. Each drawn item leaves the pool, even if there is no space for it on the wheel.</summary>
    private void Pick(List<Candidate> pool, int picks)
    {
        int total = pool.Sum(candidate => candidate.Item.PickWeight);
        while (pool.Count > 0 && picks > 0)
        {
            var drawn = pool[Draw(pool, total)];
            pool.Remove(drawn);
            total -= drawn.Item.PickWeight;
            if (drawn.Table.IsFull || !_isOpen(drawn.Item))
            {
                continue;
            }

            drawn.Table.Picked++;
            picks--;
            Wedges.Insert(Wedges.Count == 0 ? 0 : _random.Next(0, Wedges.Count + 1), drawn.Item);
        }
    }

    /// <summary>A larger weight makes an item less likely.</summary>
    private int Draw(List<Candidate> pool, int total)
    {
        float roll = (float)_random.NextDouble();
        float reached = 0;
        for (int i = 0; i < pool.Count; i++)
        {
            reached += ((float)total - pool[i].Item.PickWeight) / ((pool.Count - 1) * total);
            if (reached > roll)
            {
                return i;
            }
        }

        return 0;
    }

    private sealed record Candidate(PrizeWheelItem Item, Table Table);

    private sealed class Table
    {
        private readonly int _maxPicks;

        public Table(PrizeWheelTable table)
        {
            _maxPicks = table.MaxPicks;
            MinPicks = table.MinPicks;
            Candidates = [.. table.Items.Select(item => new Candidate(item, this))];
        }

        public int MinPicks { get; }

        public List<Candidate> Candidates { get; }

        public int Picked { get; set; }

        public bool IsFull => _maxPicks >= 1 && Picked >= _maxPicks;
    }
}
