/*
 * Buys one product while the line, the disk or the game itself fails, and checks that the goods
 * come once and the server acts once. GivingServer loses calls and answers, and FullDisk locks the
 * preferences so that nothing can be saved. A fault is set before Buy and lifted later, after
 * which the goods must come without another Buy. The last test uses the game's own server and
 * follows the notice before the first purchase and the product's rest after it.
 */
using Microsoft.Data.Sqlite;

namespace Tarvello.Tests;

/// <summary>A purchase ends in its goods or in the old balance, and never in both, wherever it is cut off.</summary>
public sealed class PurchaseTests
{
    /// <summary>
    /// The product's id in the shop; the assertions expect it to bring 5 gems.
    /// </summary>
    private const int HandfulOfGems = 1;

    [Theory]
    [InlineData("nothing goes wrong")]
    [InlineData("the call does not arrive")]
    [InlineData("the answer is lost")]
    [InlineData("the server is in trouble")]
    [InlineData("nobody answers for a long time")]
    [InlineData("the player presses Escape meanwhile")]
    [InlineData("the game is killed before the answer")]
    [InlineData("the game is killed before the save")]
    [InlineData("the game is killed after the save")]
    [InlineData("the disk is full")]
    [InlineData("the disk is full and the game is killed")]
    public void TheGoodsComeOnce(string fault)
    {
        using var store = new GivingServer("store/buy", static () => new { status = 200, data = "", serverTimestamp = 1800000000.0 });
        using var game = new PlayedGame { Server = store.Address }.Play();
        // Declared after the game, so it is disposed before it and the lock is gone when the game
        // closes.
        using var disk = new FullDisk(game.Folder);
        // Otherwise Buy would first open the notice that the last test reads, and no payment would
        // begin yet.
        GameMaster.Settings.IsStoreNoticeAccepted = true;
        var before = GameManager.Pocket.Premium.Amount;
        switch (fault)
        {
            case "the call does not arrive":
                store.LostCalls = 2;
                break;
            case "the answer is lost":
                store.LostAnswers = 2;
                break;
            case "the server is in trouble":
                store.Failures = 2;
                break;
            // The server does act here and only its answers are lost, so the goods are owed
            // although the player sees nothing.
            case "nobody answers for a long time" or "the game is killed before the answer":
                store.LostAnswers = int.MaxValue;
                break;
            case "the game is killed before the save":
                store.BeforeAnswer = static () => GameMaster.DontSaveOnAppExit = true;
                break;
            // The file is locked just before the answer leaves, so the game learns of the purchase
            // and then can't save it.
            case "the disk is full" or "the disk is full and the game is killed":
                store.BeforeAnswer = disk.Fill;
                break;
        }

        GameManager.Shop.GetById(HandfulOfGems)!.Buy();
        Assert.True(GameMaster.PurchaseProcessing.IsProcessingPayment);
        if (fault.Contains("Escape"))
            GameMaster.PopupManager.Hide();
        // In these two cases the purchase can't end by itself, so the player is asked. Until the
        // fault is lifted he must have his old balance, not goods that were never saved.
        if (fault.StartsWith("nobody") || fault == "the disk is full")
        {
            game.Until(static () => GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup), "The player is not told that something is amiss.", 90);
            // The back key closes the question, too, and the next purchase must not be refused for it.
            GameMaster.PopupManager.Hide();
            game.Wait(1);
            Assert.Equal((before, false), (GameManager.Pocket.Premium.Amount, GameMaster.PurchaseProcessing.IsProcessingPayment));
            (store.LostAnswers, store.BeforeAnswer) = (0, null);
            disk.Empty();
        }

        if (fault.Contains("killed"))
        {
            // Gems on the screen show that the answer was used. Where answers are lost or the disk
            // is locked they can't be waited for, and it is enough that the server has acted.
            game.Until(() => store.Gifts > 0 && (GameManager.Pocket.Premium.Amount > before || store.LostAnswers > 0 || disk.IsFull), "The purchase never gets through.");
            game.Wait(0.2);
            game.Kill();
            // The lock goes only after the kill, so the dying game can't save after all. If it was
            // never set, this does nothing.
            disk.Empty();
            (store.LostAnswers, store.BeforeAnswer) = (0, null);
            game.Play();
        }

        game.Until(() => GameManager.Pocket.Premium.Amount > before, $"The goods are lost when {fault}.", 200);
        game.Wait(120);
        // Another start from the disk shows that the goods were saved and are not given again.
        game.Kill();
        game.Play();
        game.Wait(60);
        Assert.Equal((before + 5, 1, 1), (GameManager.Pocket.Premium.Amount, GameManager.Player.CountOfBoughtProducts(HandfulOfGems), store.Gifts));
        Assert.False(GameMaster.PurchaseProcessing.IsProcessingPayment);
    }

    [Fact]
    public void TheFirstPurchaseTellsWhatKindOfStoreThisIs()
    {
        using var game = new PlayedGame().Play();
        var before = GameManager.Pocket.Premium.Amount;
        var product = GameManager.Shop.GetById(HandfulOfGems)!;
        product.Buy();
        Assert.True(GameMaster.PopupManager.IsOpened(PopAbleType.ConfirmPopup));
        // Closing the notice is a refusal: nothing is paid, and the next Buy must ask again.
        GameMaster.PopupManager.Hide();
        game.Wait(2);
        Assert.Equal((before, false), (GameManager.Pocket.Premium.Amount, GameMaster.PurchaseProcessing.IsProcessingPayment));

        product.Buy();
        GameMaster.PopupManager.GetCurrentPopup<ConfirmPopup>()!.OnClickYes();
        game.Until(() => GameManager.Pocket.Premium.Amount == before + 5, "The goods don't come.");
        // From now on it rests: for a day, on every device, and whatever this one's clock says.
        Assert.Equal((false, 259200.0), (Find().IsAvailableToPurchase, Math.Ceiling(Find().SecondsOfRest / 60) * 60));
        // Bought while it rests, the product must change nothing.
        product.Buy();
        game.Wait(3);
        Assert.Equal(before + 5, GameManager.Pocket.Premium.Amount);
        // The rest is 259200 seconds, three times 86400, and this is one second more. Above, what
        // is left is rounded up to whole minutes, because some of it has passed already: 259190
        // becomes 4320 minutes, which is 259200 again.
        game.Clock.Advance(259201);
        Assert.True(Find().IsAvailableToPurchase);

        // Looked up afresh for each question, so that the answer fits the clock at that moment.
        StoreProduct Find() => GameMaster.PurchaseProcessing.Store.Find(product.ShopProductId)!;
    }

    /// <summary>Another connection holds the file, so that nothing can be written.</summary>
    private sealed class FullDisk(string folder) : IDisposable
    {
        /// <summary>
        /// Set while the file is locked, and null otherwise.
        /// </summary>
        private SqliteConnection? _holder;

        public bool IsFull => _holder != null;

        /// <summary>
        /// Runs before each answer that gets through, so a repeated call finds the disk full
        /// already and must not open a second connection.
        /// </summary>
        public void Fill()
        {
            if (_holder != null)
                return;
            // Without pooling, Dispose really closes the file instead of keeping the connection
            // for later.
            _holder = new SqliteConnection($"Data Source={Path.Combine(folder, "preferences.db")};Pooling=False");
            _holder.Open();
            // SQLite takes the write lock at once and not at the first write, so the game's own
            // writes fail from here on.
            Run("begin immediate");
        }

        /// <summary>
        /// Nothing was written in the transaction, so rolling it back only gives up the lock. May
        /// be called again, as Dispose does after a test has emptied the disk itself.
        /// </summary>
        public void Empty()
        {
            if (_holder == null)
                return;
            Run("rollback");
            _holder.Dispose();
            _holder = null;
        }

        public void Dispose() => Empty();

        private void Run(string sql)
        {
            using var command = _holder!.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }
    }
}
