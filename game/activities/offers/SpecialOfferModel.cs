namespace TarvelLogic
{
    public sealed class SpecialOffersConfiguration
    {
        public List<SpecialOfferModel>? SpecialOffers { get; set; }
    }
}

namespace Tarvello
{
    /// <summary>An offer as authors write it.</summary>
    public sealed class SpecialOfferModel
    {
        public int Id { get; set; }

        /// <summary>What it comes in: the offer's load and its small mark on the main screen.</summary>
        public int TemplateGraphicId { get; set; }

        /// <summary>The key of its headline. Offers with the same load share it.</summary>
        public string HeaderTag { get; set; } = "";

        public bool IsOneTimeOnly { get; set; }
        public string DevName { get; set; } = "";
        public string ProductId { get; set; } = "";

        /// <summary>It waits at its own place and never comes by.</summary>
        public bool IsNotAbleToBeDisplayedAutomaticaly { get; set; }

        public bool HasMultiplePrices { get; set; }
        public string AdditionalTextTag { get; set; } = "";
        public Requirements? ShowRequirement { get; set; }
        public RewardModel? RewardModel { get; set; }

        /// <summary>One after the other, each purchase one step further.</summary>
        public List<string>? ProductIds { get; set; }

        public List<string>? AdditionalTags { get; set; }
    }
}
