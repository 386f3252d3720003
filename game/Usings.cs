// What is new lies in the namespace Tarvello, whichever folder it is in. TarvelLogic, Dazadozer, Fellcwright, Fellwright and others are
// names that older types have kept; they say nothing of what lies in them.
global using Engine;
global using OrrisKit;
global using OrrisKit.Networking;
global using Tarvello;
global using TarvelLogic;
global using TarvelloLogic;

// Where the game and what lies below it use the same name, the game means its own.
global using CurrencyNotation = TarvelLogic.CurrencyNotation;
global using EventManager = TarvelLogic.EventManager;
global using GameMaster = Tarvello.GameMaster;
global using InventoryModel = Tarvello.InventoryModel;
global using Request = TarvelLogic.Request;
global using Timer = TarvelLogic.Timer;
global using Tarvello.Contract;
